import '../../../../page/look/leisure/everyday.css';
import { MEDALS } from '../../../../records/contests/medals.ts';
import {
  type BeautyBoard,
  beautyPrizes,
  JUDGED_FROM,
  type PrettyBlock,
} from '../../../../records/leisure/beauty.ts';
import { DAYS_TO_COUNT } from '../../../../records/players/invites.ts';
import { DT } from '../../../../records/plots.ts';
import { cachedReader, createAnswerCache } from '../../../core/answer-cache.ts';
import { rpc } from '../../../core/backend.ts';
import { returnToCity, zezoDraw } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { zezoFocus } from '../../../map/view/camera.ts';
import { coins } from '../../../panel/coins.ts';
import { v3Box, v3Btn, v3Head } from '../../../panel/kit.ts';
import { closePanel } from '../../../panel/phone-panel.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { fillWhenLoaded } from '../../../panel/updatable-parts.ts';
import { el } from '../../../shared/elements.ts';
import { fmtDate, pts } from '../../../shared/format.ts';
import { openBuild } from '../../land/new-land/first-land.ts';
import { middleOf } from './prettiest.ts';

const OWNERS = 4;
const RULE = `Decorations, trees, parks, homes and a mix of different buildings make a neighbourhood beautiful. Factories and fire damage cost points. Every Monday the top 3 win ${beautyPrizes.map(pts).join(' · ')} coins, shared by the owners by number of buildings.`;
const WHO_CAN_WIN = `You can win once you have played on ${DAYS_TO_COUNT} days.`;

const BOARD = createAnswerCache<BeautyBoard>();
const read = cachedReader(BOARD, () => rpc('empire_beauty'), 15_000);

export function screen(body: HTMLElement) {
  v3Head(body, '🌸 Most beautiful neighbourhoods', 'Every week the top 3 win coins');
  const place = el('div', 'ceveryday');
  body.append(place);
  const source = { now: () => BOARD.d, read, failure: 'The judges are still out in the streets.' };
  fillWhenLoaded(place, source, fill, () => refreshScreen('beauty'));
}

function fill(place: HTMLElement, { ends, live, last }: BeautyBoard) {
  place.append(el('p', 'cnote', RULE), el('p', 'cnote', WHO_CAN_WIN));
  if (last.length) showLast(place, last);
  const box = v3Box(place, `This week · ends ${fmtDate(ends)}`);
  for (const [index, block] of live.entries()) box.append(rowOf(block, index));
  if (!live.length) {
    const text = `Not enough buildings yet. A neighbourhood with ${JUDGED_FROM} buildings of players takes part.`;
    box.append(el('p', 'cnone', text));
    v3Btn(box, '🌳 Plant something', () => openBuild('deco'));
  }
}

function showLast(place: HTMLElement, last: BeautyBoard['last']) {
  const box = v3Box(place, 'Last week');
  for (const { rank, block, prize } of last) {
    const line = el('div', 'cpretty');
    line.append(el('i', null, MEDALS[rank - 1]), titleOf(block), el('strong', 'gold', coins(prize)));
    box.append(line);
  }
}

function rowOf({ block, score, owners }: PrettyBlock, index: number) {
  const row = el('div', 'cpretty');
  const words = el('div');
  const more = owners.length > OWNERS ? ` +${owners.length - OWNERS}` : '';
  words.append(
    titleOf(block, ` · ${pts(score)} pts`),
    el('small', null, owners.slice(0, OWNERS).join(', ') + more),
  );
  row.append(el('i', null, MEDALS[index] ?? `#${index + 1}`), words);
  v3Btn(row, '👀 Look', () => showBlock(block), 'ghost');
  return row;
}

/** Clan names are never translated. */
function titleOf(block: number, more = '') {
  const title = el('b', null, more);
  const name = el('span', null, v6Block(block));
  name.translate = !ZEZO.dist[block];
  title.prepend(name);
  return title;
}

export function v6Block(block: number) {
  if (block === DT) return 'Wall Street · Downtown';
  return ZEZO.dist[block]?.name ?? `Neighbourhood ${block}`;
}

function showBlock(block: number) {
  const { x, y } = middleOf(block);
  closePanel();
  returnToCity();
  ZEZO.zoom = 1;
  zezoFocus(x, y);
  zezoDraw();
}
