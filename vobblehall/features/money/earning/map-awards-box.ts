import { type MapAwardRow, type MapAwards, mapAwards } from '../../../../records/contests/map-awards.ts';
import { MEDALS } from '../../../../records/contests/medals.ts';
import { cachedReader, clearOnPlayerChange, createAnswerCache } from '../../../core/answer-cache.ts';
import { rpc } from '../../../core/backend.ts';
import { confetti } from '../../../core/confetti.ts';
import { avaEl } from '../../../core/identity/avatar.ts';
import { sfx } from '../../../core/sounds.ts';
import { coins } from '../../../panel/coins.ts';
import { v3Box, v3Btn } from '../../../panel/kit.ts';
import { refreshScreen, showScreen, V3P } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { counted } from '../../../shared/format.ts';
import { earnAct } from './earn-state.ts';
import { warnNewcomers } from './map-hint.ts';

const MAX_AGE_MS = 60_000;

const AWARDS = createAnswerCache<MapAwards>();
// Reloads the awards when the player's balance changes, as the prize may have been collected elsewhere.
const news = { follows: ['purse'], maxAge: MAX_AGE_MS };
const read = cachedReader(AWARDS, () => rpc('empire_map_awards_me'), MAX_AGE_MS, news);

export function install() {
  clearOnPlayerChange('map awards', AWARDS);
}

const MAPS = [
  {
    map: 'lakes',
    title: '🏡 Lakes: most liked house',
    countOf: (n: number) => counted(n, 'like'),
    link: { text: '🏡 To the Lakes', screen: 'lakes' },
  },
  {
    map: 'village',
    title: '🌾 Village: top farmer',
    countOf: (n: number) => counted(n, 'order'),
    link: { text: '🌾 To the Village', screen: 'village' },
  },
] as const;

/** Shows last week's best players on the other maps, and the rewards for this week's. */
export function screen(part: HTMLElement) {
  const previous = AWARDS.d;
  read().then(
    (awards) => awards !== previous && refreshScreen('earn'),
    () => {},
  );
  if (!previous) return;
  const box = v3Box(part, '🏆 Weekly map awards');
  const text =
    "Every week the 3 most-liked lake houses and the 3 farmers who delivered the most Village orders win coins. Last week's winners can collect until Monday.";
  box.append(
    el('small', null, mapAwards.map((award) => `${award / 1000}k`).join(' · ')),
    el('p', null, text),
  );
  warnNewcomers(box);
  for (const { map, title, countOf, link } of MAPS) {
    box.append(el('h4', 'cqh', title));
    const best = previous.board.filter((row) => row.map === map);
    if (!best.length) {
      box.append(el('p', null, 'No winners last week. This week it could be you.'));
      if (V3P[link.screen]) v3Btn(box, link.text, () => showScreen(link.screen), 'ghost');
      continue;
    }
    const list = el('ol', 'clist');
    list.append(...best.map((row) => rowOf(row, countOf(row.n))));
    box.append(list);
    const won = best.find(({ mine, claimed }) => mine && !claimed);
    if (won) v3Btn(box, `Collect ${coins(won.prize)}`, (button) => collect(map, button), 'coin');
  }
}

function rowOf({ place, handle, prize, mine, claimed }: MapAwardRow, count: string) {
  const row = el('li', mine ? 'me' : null);
  const name = el('b', null, handle);
  name.translate = false;
  const facts = el('em', null, `${count} · ${claimed ? '✅ ' : ''}${coins(prize)}`);
  row.append(el('i', null, MEDALS[place - 1]), avaEl(handle), name, facts);
  return row;
}

async function collect(p_map: MapAwardRow['map'], button: HTMLButtonElement) {
  sfx('cash');
  const onSuccess = ({ amount }: { amount: number }) => {
    AWARDS.at = 0;
    return `🏆 +${coins(amount)}`;
  };
  if (await earnAct('empire_map_award_claim', { p_map }, onSuccess, button)) confetti();
}
