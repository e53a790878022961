/** Names for what players win and trade. Only a public chain has real money. */
import { ls } from './device.ts';
import type { SignIn } from './sign-in-record.ts';

/** Whether the city has its own chain, where money is free. */
export const isPlayMoney = () => SETTINGS.chainNetwork === 'local';

export const realAvax = () => (isPlayMoney() ? 'AVAX in play money' : 'real AVAX');
export const realKorl = () => (isPlayMoney() ? '$KORL' : 'real $KORL');

/** Where payments and NFTs are kept. */
export const chainName = () => (isPlayMoney() ? "the city's own chain" : 'Avalanche');

/** For the start of a sentence. */
export const theChain = () => chainName().replace(/^t/, 'T');

/** Whether $KORL can be traded here: on the platform, or on the exchange of a city with play money. */
export const hasExchange = () => Boolean(SETTINGS.platform || SETTINGS.korlSwap);

/** Whether trading $KORL earns coins. The city doesn't see trades on the platform. */
export const paysForTrades = () => Boolean(SETTINGS.korlSwap) && !SETTINGS.platform;

/** Whether the player can win AVAX. Accounts by email can't. Guests may still sign in with X. */
export const winsAvax = () => SETTINGS.avaxPrizes && ls<SignIn | null>('korl-auth', null)?.kind !== 'email';

/** Returns `text` to players who can win AVAX, and `without` to all others. */
export const ofPrizes = (text: string, without = '') => (winsAvax() ? text : without);

/** Picks a text, depending on whether stocks have real prices. */
export const byPrices = (real: string, own: string) => (SETTINGS.realStocks ? real : own);
