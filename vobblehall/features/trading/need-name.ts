import { renderId } from '../../core/identity/identity-bar.ts';
import { toast } from '../../core/message.ts';
import { handle, onWho, storeName, typedName } from '../../core/player.ts';
import { nameIn } from '../../shared/format.ts';

const animals = ['Bull', 'Bear', 'Fox', 'Owl', 'Shark', 'Tiger', 'Hawk', 'Otter', 'Lynx', 'Panda'];

/** Gives guests a name, so that they can trade at once. */
export function needName() {
  if (handle()) return;
  const typed = typedName().replace(/\W/g, '').slice(0, 15);
  const name = nameIn(typed) ?? `@${pick(animals)}${10_000 + Math.floor(90_000 * Math.random())}`;
  storeName(name);
  renderId();
  onWho();
  toast(`You play as ${name} on this device.`);
}

function pick(words: string[]) {
  return words[Math.floor(words.length * Math.random())];
}
