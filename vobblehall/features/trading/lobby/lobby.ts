import { wake, whileOpen } from '../../../core/page/tabs.ts';
import { onWho } from '../../../core/player.ts';
import { v5World } from '../../../map/showing.ts';
import { $, el } from '../../../shared/elements.ts';
import { addStyles } from '../styles.ts';
import { showHero } from './hero.ts';

/** The page's first section from the time of the trading games. It is built when somebody comes to it. */
export function install() {
  wake('home');
  addStyles('lobby');
  globalThis.__bcWorld = (world) => v5World(world, true);
  whileOpen('home', 4, show);
  onWho.after('lobby', () => {
    if ($('bchero')) show();
  });
}

function show() {
  if (!$('bchero')) build();
  showHero();
}

function build() {
  const hero = el('section');
  hero.id = 'bchero';
  $('home')?.prepend(hero);
}
