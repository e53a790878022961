import { distance, land } from '../../../../../records/land/land-sale.ts';
import { SPECIAL, zoneXY } from '../../../../../records/plots.ts';
import { zezoT } from '../../../../core/language/language.ts';
import { UPRIGHT } from '../../../../map/frame/layers.ts';
import { drawPlaceName } from '../../../../map/labels/district-names.ts';
import { TH, tileAt } from '../../../../map/plots/grid.ts';
import { whyNotHere } from '../../../../map/plots/land-for-sale.ts';
import { type Plot, ZEZO } from '../../../../map/state.ts';
import { GP } from '../../../../map/view/projection.ts';
import { onRoad } from '../../../land/building-rules.ts';
import { emptyPlots, showPlotFor } from '../../../land/new-land/first-land.ts';

export function install() {
  UPRIGHT.v4Labels.after('names of the districts', (surface) => {
    if (ZEZO.nolab) return;
    for (const [text, x, y] of ZNAME) {
      const [left, top] = GP(x, y);
      // Every plot of these districts has a card of its own.
      const answer = SPECIAL.includes(zoneXY(x, y)) ? { plot: { x, y } } : { open: () => findLand({ x, y }) };
      drawPlaceName(surface, zezoT(text), [left, top + 2.4 * TH], answer);
    }
  });
}

/**
 * Goes to an empty plot of the player in the district of a name, or else to the closest one that they can buy. If there
 * is none, the card of any free plot explains why.
 */
function findLand(sign: Plot) {
  const isThere = ({ x, y }: Plot) => zoneXY(x, y) === zoneXY(sign.x, sign.y) && onRoad(x, y);
  const free = land.filter((plot) => isThere(plot) && !tileAt(plot.x, plot.y));
  free.sort((one, other) => distance(one, sign) - distance(other, sign));
  const closest = free.find((plot) => !whyNotHere(plot)) ?? free[0];
  showPlotFor(emptyPlots().find(isThere) ?? closest ?? sign);
}

const ZNAME = [
  ['THE HARBOR', 60, 36],
  ['BULL HILLS', 3, 27],
  ['KORL ZEZO AIRPORT', 8, 69],
  ['LAKE PARK', 11, 11],
  ['BULL STADIUM', 35, 62],
  ['INDUSTRIAL ZONE · FACTORIES', 19, 59],
  ['INDUSTRIAL PARK · FACTORIES', 27, 75],
  ['SOUTH SIDE', 51, 59],
  ['THE SUBURBS · BUILD YOUR HOUSE', 35, 11],
] as const;
