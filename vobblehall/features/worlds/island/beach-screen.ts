import { BEACH_HOURS, type BeachDay } from '../../../../records/worlds/beach.ts';
import { rpc } from '../../../core/backend.ts';
import { confetti } from '../../../core/confetti.ts';
import { verified } from '../../../core/player.ts';
import { sfx } from '../../../core/sounds.ts';
import { v5World } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { cachedAnswer } from '../../../panel/answers.ts';
import { pictureOf } from '../../../panel/item-tile.ts';
import { v3Box, v3Btn, v3Head } from '../../../panel/kit.ts';
import { showScreen } from '../../../panel/screens.ts';
import { cityNow } from '../../../shared/city-clock.ts';
import { el } from '../../../shared/elements.ts';
import { dur, pts } from '../../../shared/format.ts';
import { showSignInPrompt } from '../../land/join.ts';

const ACTS = new Map([
  ['volley', { icon: '🏐', title: 'Beach volleyball', text: 'Play a match with the locals', sound: 'ball' }],
  ['swim', { icon: '🌊', title: 'Swim', text: 'A swim in the clear sea', sound: 'splash' }],
  ['surf', { icon: '🏄', title: 'Surf', text: 'Catch the big waves', sound: 'wave' }],
  ['sun', { icon: '🌴', title: 'Sun lounger', text: 'Relax in the sun', sound: 'wave' }],
] as const);

const BEACH_DAY = cachedAnswer('beach', () => rpc('empire_beach_me'), { withCity: true });

export function screen(body: HTMLElement) {
  v3Head(body, '🏖️ Zare Vurez', `Play, swim and relax: coins every ${BEACH_HOURS} hours`);
  if (!verified()) return showSignInPrompt(body);
  const box = v3Box(body);
  if (ZEZO.world !== 1) {
    box.append(
      pictureOf('pictures/card-island.webp'),
      el('p', null, 'Zare Vurez is the island east of the city.'),
    );
    v3Btn(box, '🏝️ Go to Zare Vurez', openIsland).classList.remove('sm');
    return;
  }
  BEACH_DAY.show(box, ({ acts }) => {
    const tiles = el('div', 'cqs');
    tiles.append(...acts.map(actTile));
    box.append(tiles);
  });
  v3Btn(body, '⛴️ Water taxi back to the city', () => v5World(0), 'ghost');
}

/** Flying there opens the island's own screen, so this one has to follow. */
function openIsland() {
  v5World(1, true);
  showScreen('beach');
}

function actTile({ act, next, reward }: BeachDay['acts'][number]) {
  const { icon, title, text, sound } = ACTS.get(act) ?? { icon: '⭐', title: act, text: '' };
  const rest = next ? (Date.parse(next) - cityNow()) / 1000 : 0;
  const tile = el('button', 'cq');
  tile.type = 'button';
  const line = rest > 0 ? `Again in ${dur(rest)}` : `+${pts(reward)} ¢ · ${text}`;
  tile.append(el('span', 'qi', icon), el('b', null, title), el('small', null, line));
  tile.disabled = rest > 0;
  tile.onclick = async () => {
    if (sound) sfx(sound);
    const success = ({ amount }: { amount: number }) => `${icon} +${pts(amount)} coins`;
    if (await zezoAct('empire_beach_do', { p_act: act }, success, tile)) confetti();
    BEACH_DAY.changed();
  };
  return tile;
}
