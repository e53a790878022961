import { landPrice, worthOfLand } from '../../../../records/land/land-price.ts';
import { distance, land } from '../../../../records/land/land-sale.ts';
import { blockOf, CN } from '../../../../records/plots.ts';
import { isHidden } from '../../../map/buildings/occlusion.ts';
import { landBuyer, whyNotHere } from '../../../map/plots/land-for-sale.ts';
import { cachedPerCity } from '../../../map/plots/signatures.ts';
import { type Plot, ZEZO } from '../../../map/state.ts';
import { V3 } from '../../../map/town.ts';
import { onRoad } from '../building-rules.ts';

/**
 * The closest land that the player can buy, if possible not behind a tower. Buildings that don't need a street leave
 * plots beside one to shops and homes.
 */
export function nextPlot(needsStreet = true) {
  return needsStreet ? withStreet() : withoutStreet();
}

const withStreet = cachedPerCity(() => closest(({ x, y }) => onRoad(x, y)));
const withoutStreet = cachedPerCity(() => closest(({ x, y }) => !onRoad(x, y)));

/** Returns the closest land that the player can buy, if possible one that `fits`. */
export function closest(fits: (plot: Plot) => boolean) {
  const { own } = landBuyer();
  // Plots that share an edge come before diagonal ones.
  const away = ({ x, y }: Plot) =>
    Math.min(...own.map((ownPlot) => Math.abs(x - ownPlot.x) + Math.abs(y - ownPlot.y)));
  const near = land.map((plot) => ({ plot, away: away(plot) })).sort((one, other) => one.away - other.away);
  let best: { plot: Plot; faults: number } | undefined;
  for (const { plot, away } of near) {
    if (best && away >= best.faults) break;
    if (whyNotHere(plot)) continue;
    const isApart = !isNextDoor(plot);
    const faults =
      away + 100 * Number(!fits(plot)) + 10 * Number(isApart) + 2 * Number(isHidden(plot.x, plot.y));
    if (!best || faults < best.faults) best = { plot, faults };
  }
  return best?.plot;
}

export function isNextDoor(plot: Plot) {
  return landBuyer().own.some((ownPlot) => distance(ownPlot, plot) <= 1);
}

/** The price of a plot for players with land. `later` is the number of plots that they buy before. */
export function priceOfLand(plot: Plot, later = 0) {
  const { own, districtOf } = landBuyer();
  return landPrice(worthOfLand(plot), {
    plotsOwned: own.length + later,
    free: freeLand(),
    clanDistrict: districtOf(blockOf(plot.x, plot.y)) === 'own',
    cheapLand: V3.hall?.ordinance === 'cheap_land',
  });
}

const freeLand = cachedPerCity(
  () => 1 - Object.values(ZEZO.map).filter(({ x }) => x < CN).length / land.length,
);
