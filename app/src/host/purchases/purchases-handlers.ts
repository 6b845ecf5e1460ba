import type { Handlers, QuorrinChannels, Refusal } from '@vantelle/host-bridge';

const refuse = (): Refusal => ({
  error: {
    code: 'no_shop',
    message: 'This copy isn’t connected to a web shop. A design that you have as a file can be imported.',
  },
});

/** The channels of the customer's account on the web shop, and of the designs bought there. */
export const purchasesHandlers = (): Handlers<QuorrinChannels> => ({
  'quorrin:status': () => ({
    hasShop: false,
    connected: false,
    account: null,
    connecting: false,
    canConnect: false,
  }),
  'quorrin:connect': refuse,
  'quorrin:cancel': refuse,
  'quorrin:logout': refuse,
  'quorrin:purchases': refuse,
  'quorrin:refresh': refuse,
  'quorrin:more': refuse,
  'quorrin:import': refuse,
  'quorrin:manage': refuse,
});
