import { go, TABS } from '../../../../core/page/tabs.ts';
import { setSound, sfx, sound } from '../../../../core/sounds.ts';
import { openInCity } from '../../../../panel/in-the-city.ts';
import { $ } from '../../../../shared/elements.ts';
import { tl } from '../output.ts';

const tabs = new Map([
  ['predict', 'play'],
  ['desk', 'desk'],
  ['trade', 'desk'],
  ['memes', 'memes'],
  ['meme', 'memes'],
  ['brainstorm', 'brainstorm'],
  ['leaders', 'boards'],
  ['leaderboard', 'boards'],
  ['profile', 'profile'],
  ['terminal', 'terminal'],
]);

export function open([word = '']: string[]) {
  const name = word.toLowerCase();
  const id = tabs.get(name);
  // The only guide is that of the city.
  if (name === 'how') return openInCity('guide');
  if (!id) return tl('Usage: open desk', 'dim');
  if (TABS.has(id)) go(id);
  else tl('That part of the game is not open yet.', 'dim');
}

export function sounds([word = '']: string[]) {
  const choice = word.toLowerCase();
  if (choice !== 'on' && choice !== 'off')
    return tl(`Sound is ${sound ? 'on' : 'off'}. Usage: sound on`, 'dim');
  setSound(choice === 'on');
  tl(sound ? 'Sound on.' : 'Sound off.', 'ok');
  if (sound) sfx('cash');
}

export function clear() {
  $('tout')?.replaceChildren();
}

export function buy() {
  tl('Trading happens on the Dozi Dure and the Dovi Vezuzuzi. Type: open desk', 'dim');
}
