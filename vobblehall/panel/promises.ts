import { isByEmail } from '../core/player.ts';
import { winsAvax } from '../shared/real.ts';
import { leadsSomewhere } from './menu/menu.ts';

/**
 * What players are told: sentences that always hold, and parts of a sentence by the screens that make them true. A
 * feature that is missing here adds its own part or sentence in its `install()`.
 */
export type Promises = (string | Record<string, string>)[];

/** What holds today; nothing while all of it is still to come. */
export function holding(promises: Promises) {
  const sentences = promises.map((each) => (typeof each === 'string' ? each : sentenceOf(each)));
  return sentences.filter(Boolean).join(' ');
}

/** Whether players may be told of a screen: it is there, and for them, too. Clans are for names that X vouches for. */
export function isOffered(screen: string) {
  if ((screen === 'prizes' && !winsAvax()) || (screen === 'clans' && isByEmail())) return false;
  return leadsSomewhere(screen);
}

const list = new Intl.ListFormat('en-GB');

function sentenceOf(parts: Record<string, string>) {
  const words = Object.entries(parts).flatMap(([screen, part]) => (isOffered(screen) ? part : []));
  const text = list.format(words);
  return text && `${text.charAt(0).toUpperCase()}${text.slice(1)}.`;
}
