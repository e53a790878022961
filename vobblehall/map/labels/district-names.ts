import { blockOf, DT } from '../../../records/plots.ts';
import { zezoT } from '../../core/language/language.ts';
import { TH } from '../plots/grid.ts';
import { cCol } from '../plots/identity.ts';
import type { Surface } from '../shapes/paint.ts';
import { ZEZO } from '../state.ts';
import { GP } from '../view/projection.ts';
import { drawLabel, type Label } from './labels.ts';

/** The zoom from which clans are named. Further out, the names would cover the city. */
const CLANS = 0.3;

/** Names Downtown, and the district of the player's clan. */
export function drawDistrictNames(surface: Surface) {
  if (ZEZO.nolab) return;
  drawBlockName(surface, zezoT('WALL STREET · DOWNTOWN'), DT, '#ffd75e');
  drawClans(surface, (tag) => tag === ZEZO.me?.clan?.tag);
}

/** Names the districts of the other clans where there is room, starting with that of the selected plot. */
export function drawClanNames(surface: Surface) {
  if (ZEZO.nolab) return;
  const { sel } = ZEZO;
  if (sel) drawClans(surface, (_tag, block) => block === blockOf(sel.x, sel.y));
  drawClans(surface, (tag) => tag !== ZEZO.me?.clan?.tag);
}

function drawClans(surface: Surface, isMeant: (tag: string, block: number) => boolean) {
  if (ZEZO.zoom < CLANS) return;
  for (const { block, name, tag } of Object.values(ZEZO.dist))
    if (block !== DT && isMeant(tag, block))
      drawBlockName(surface, `${name.toUpperCase()} · ${tag}`, block, cCol(tag, 80));
}

/** A tap on the name selects the building in the middle of the block. */
function drawBlockName(surface: Surface, text: string, block: number, ink: string) {
  const plot = { x: 8 * (block % 9) + 3, y: 8 * Math.floor(block / 9) + 3 };
  const [x, y] = GP(plot.x, plot.y);
  drawPlaceName(surface, text, [x, y + 2.4 * TH], { ink, plot });
}

/** Names a part of the city. A tap on the label selects `plot`, or calls `open`. */
export function drawPlaceName(
  surface: Surface,
  text: string,
  [x, y]: readonly [x: number, y: number],
  { ink = '#ffffff', size = 12, ...answer }: Pick<Label, 'plot' | 'open'> & { ink?: string; size?: number },
) {
  const font = `800 ${size}px Unbounded, "Arial Black", sans-serif`;
  drawLabel(surface, { text, names: text, font, ink, stays: true, ...answer }, x, y);
}
