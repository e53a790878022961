/** What players win and trade, called by what it is worth in this city: only a public chain has real coins. */
import { ls } from './device.ts';
import type { SignIn } from './sign-in-record.ts';

/** Whether the city has a chain of its own, on which everybody gets money for nothing. */
export const isPlayMoney = () => SETTINGS.chainNetwork === 'local';

export const realAvax = () => (isPlayMoney() ? 'AVAX in play money' : 'real AVAX');
export const realKorl = () => (isPlayMoney() ? '$KORL' : 'real $KORL');

/** Ends the question for a price. The wallet for play money asks nothing more. */
export const thenConfirm = () =>
  isPlayMoney() ? 'You pay with play money.' : 'Your wallet will ask you to confirm.';

/** Where payments and NFTs are kept. */
export const chainName = () => (isPlayMoney() ? "the city's own chain" : 'Avalanche');

/** The same where a sentence begins. */
export const theChain = () => chainName().replace(/^t/, 'T');

/** Whether $KORL is traded within the game: on the platform, or on the exchange of a city with play money. */
export const hasExchange = () => Boolean(SETTINGS.platform || SETTINGS.korlSwap);

/** Whether trades there bring coins: the city sees none on the platform. */
export const paysForTrades = () => Boolean(SETTINGS.korlSwap) && !SETTINGS.platform;

/** Whether whoever plays can win AVAX: the city has such prizes, and accounts by email win none. Guests may still join with X. */
export const winsAvax = () => SETTINGS.avaxPrizes && ls<SignIn | null>('korl-auth', null)?.kind !== 'email';

/** What is told of AVAX prizes to whoever can win them, or what holds without them. */
export const ofPrizes = (text: string, without = '') => (winsAvax() ? text : without);

/** Of two texts the one that holds for the prices of stocks. */
export const byPrices = (real: string, own: string) => (SETTINGS.realStocks ? real : own);
