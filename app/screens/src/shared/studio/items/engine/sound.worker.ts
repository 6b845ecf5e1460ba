import '@vantelle/canvas-engine/video/sound-worker';
