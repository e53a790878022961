import { coins } from '../../../panel/coins.ts';
import { showScreen } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { everySecond, HOT, hotClock, hotLoad } from './round.ts';

/** Shows the Vault on Home: the holder of its key, the time left, and the coins in it. */
export function showHotTile(part: HTMLElement) {
  const tile = el('button', 'cghot');
  tile.type = 'button';
  tile.onclick = () => showScreen('hot');
  part.append(tile);
  fill(tile, 'Loading the Vault…');
  hotLoad().then(
    () => fill(tile),
    () => fill(tile, 'Buy, flip and hold the Vault key'),
  );
}

/** `without` is the text while the round is loading, or if that failed. */
function fill(tile: HTMLElement, without = '') {
  const { info } = HOT;
  const line = el('small', null, without);
  const text = el('span');
  text.append(el('b', null, 'Hot Properties · NEW'), line);
  tile.replaceChildren(el('i', null, '🔑'), text, el('em', null, info && coins(info.round.vault)));
  if (!info) return;
  const { round, me } = info;
  const holder = me.key
    ? 'You hold the key'
    : round.key
      ? `${round.key} holds the key`
      : 'Nobody holds the key yet';
  everySecond(tile, (left) => {
    line.textContent = `${holder} · ends in ${hotClock(left)}`;
  });
}
