import { isByEmail } from '../core/player.ts';
import { winsAvax } from '../shared/real.ts';
import { hasEntry } from './menu/menu.ts';

/** Sentences that are always true, and parts of a sentence by the screens that they need. Features add their own. */
export type Promises = (string | Record<string, string>)[];

/** The parts that are true today. */
export function holding(promises: Promises) {
  const sentences = promises.map((promise) => (typeof promise === 'string' ? promise : sentenceOf(promise)));
  return sentences.filter(Boolean).join(' ');
}

/** Whether to mention a screen to the player, as it exists and they may use it. */
export function isOffered(screen: string) {
  if ((screen === 'prizes' && !winsAvax()) || (screen === 'clans' && isByEmail())) return false;
  return hasEntry(screen);
}

const list = new Intl.ListFormat('en-GB');

function sentenceOf(parts: Record<string, string>) {
  const words = Object.entries(parts).flatMap(([screen, part]) => (isOffered(screen) ? part : []));
  const text = list.format(words);
  return text && `${text.charAt(0).toUpperCase()}${text.slice(1)}.`;
}
