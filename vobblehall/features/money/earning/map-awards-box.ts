import { type MapAwardRow, type MapAwards, mapAwards } from '../../../../records/contests/map-awards.ts';
import { MEDALS } from '../../../../records/contests/medals.ts';
import { forgetWithPlayer, noAnswer, readerOf } from '../../../core/answer-cache.ts';
import { rpc } from '../../../core/backend.ts';
import { confetti } from '../../../core/confetti.ts';
import { avaEl } from '../../../core/identity/avatar.ts';
import { sfx } from '../../../core/sounds.ts';
import { coins } from '../../../panel/coins.ts';
import { v3Box, v3Btn } from '../../../panel/kit.ts';
import { refreshScreen, showScreen, V3P } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { earnAct } from './earn-state.ts';
import { tellNewcomers } from './map-hint.ts';

const FRESH = 60_000;

const AWARDS = noAnswer<MapAwards>();
// Reloads the awards when the player's balance changes, as the prize may have been collected elsewhere.
const news = { follows: ['purse'], lasts: FRESH };
const read = readerOf(AWARDS, () => rpc('empire_map_awards_me'), FRESH, news);

export function install() {
  forgetWithPlayer('map awards', AWARDS);
}

const MAPS = [
  {
    map: 'village',
    icon: '🚚',
    title: '🌾 Farmers of the week',
    text: 'They filled the most trucks in the Village last week. A new race is on.',
    open: 'Nobody won last week. Fill the most trucks in the Village, and this week it is you.',
    way: { text: '🌾 To the Village', screen: 'village' },
  },
  {
    map: 'lakes',
    icon: '❤️',
    title: '🏡 Houses of the week',
    text: 'Their houses at Korl Lakes got the most likes last week. A new race is on.',
    open: 'Nobody won last week. Get the most likes for your house at Korl Lakes, and this week it is you.',
    way: { text: '🏡 To the Lakes', screen: 'lakes' },
  },
] as const;

export function screen(part: HTMLElement) {
  const known = AWARDS.d;
  read().then(
    (awards) => awards !== known && refreshScreen('earn'),
    () => {},
  );
  if (!known) return;
  for (const { map, icon, title, text, open, way } of MAPS) {
    const best = known.board.filter((row) => row.map === map);
    const box = v3Box(part, title);
    if (!best.length) {
      const prizes = mapAwards.map((prize, place) => `${MEDALS[place]} ${coins(prize)}`).join(' · ');
      box.append(el('p', null, open), el('b', null, prizes));
      tellNewcomers(box);
      if (V3P[way.screen]) v3Btn(box, way.text, () => showScreen(way.screen), 'ghost');
      continue;
    }
    const list = el('ol', 'clist');
    list.append(...best.map((row) => rowOf(row, icon)));
    box.append(el('p', null, text), list);
    const won = best.find(({ mine, claimed }) => mine && !claimed);
    if (!won) continue;
    v3Btn(box, `Collect ${coins(won.prize)}`, (button) => collect(map, button), 'coin');
    box.append(el('small', null, "Last week's winners can collect until Monday."));
  }
}

function rowOf({ place, handle, n, prize, mine }: MapAwardRow, icon: string) {
  const row = el('li', mine ? 'me' : null);
  const name = el('b', null, handle);
  name.translate = false;
  const facts = el('em', null, `${icon} ${n} · ${coins(prize)}`);
  row.append(el('i', null, MEDALS[place - 1]), avaEl(handle), name, facts);
  return row;
}

async function collect(p_map: MapAwardRow['map'], button: HTMLButtonElement) {
  sfx('cash');
  const said = ({ amount }: { amount: number }) => {
    AWARDS.at = 0;
    return `🏆 +${coins(amount)}`;
  };
  if (await earnAct('empire_map_award_claim', { p_map }, said, button)) confetti();
}
