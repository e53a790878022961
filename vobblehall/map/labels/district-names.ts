import { DT } from '../../../records/plots.ts';
import { zezoT } from '../../core/language/language.ts';
import { TH } from '../plots/grid.ts';
import { cCol } from '../plots/identity.ts';
import { ZEZO } from '../state.ts';
import { GP } from '../view/projection.ts';
import { putSign } from './signs.ts';

/** From further away the names would cover the city. */
const CLANS = 0.3;

/** Writes the names of Downtown and of the clans' districts over them. */
export function drawDistrictNames(surface: CanvasRenderingContext2D) {
  if (ZEZO.nolab) return;
  const put = (block: number, text: string, ink: string) => {
    const [x, y] = GP(8 * (block % 9) + 3, 8 * Math.floor(block / 9) + 3);
    const font = '800 12px Unbounded, "Arial Black", sans-serif';
    putSign(surface, { text, font, ink }, x, y + 2.4 * TH);
  };
  put(DT, zezoT('WALL STREET · DOWNTOWN'), 'rgba(245,197,66,.95)');
  if (ZEZO.zoom < CLANS) return;
  for (const { block, name, tag } of Object.values(ZEZO.dist))
    if (block !== DT) put(block, `${name.toUpperCase()} · ${tag}`, cCol(tag, 72, 0.95));
}
