window.stranger = 1;
