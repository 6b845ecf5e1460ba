/** The bullet or number of a list's item. Those that people typed themselves count too, or there would be two of them. */
export const LIST_MARK = /^(?:[•‣◦▪–] |\d{1,4}\. )/u;
