import type { MeRecord } from '../../../../records/city.ts';
import { coins } from '../../../panel/coins.ts';
import { showScreen } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { mayComeIn } from '../../home-screen/latecomers.ts';
import { everySecond, HOT, hotClock, hotLoad } from './round.ts';

/** Shows the game on Home once the player owns a plot. */
export function showHotTile(part: HTMLElement, { tiles }: MeRecord) {
  if (!tiles) return;
  const tile = el('button', 'cghot');
  tile.type = 'button';
  tile.onclick = () => showScreen('hot');
  part.append(tile);
  fill(tile);
  hotLoad().then(
    () => fill(tile),
    () => {},
  );
}

function fill(tile: HTMLElement) {
  const { info } = HOT;
  tile.hidden = !info || !mayComeIn('hot properties');
  if (!info) return;
  const { round, me } = info;
  const line = el('small');
  const words = el('span');
  words.append(el('b', null, 'Hot Properties'), line);
  tile.replaceChildren(el('i', null, '🔑'), words, el('em', null, coins(round.vault)));
  const holder = me.key
    ? 'You hold the key'
    : round.key
      ? `${round.key} holds the key`
      : 'Nobody holds the key yet';
  everySecond(tile, (left) => {
    line.textContent = `${holder} · ends in ${hotClock(left)}`;
  });
}
