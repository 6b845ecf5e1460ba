/** Said wherever a background can't be removed, as the network for it isn't there. */
export const NO_REMOVER = 'The background remover is not installed in this copy of Vantelle.';
