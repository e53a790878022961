import { buildMinutes } from '../../../../records/building-time.ts';
import { suitsZone } from '../../../../records/buildings.ts';
import type { PlotTile } from '../../../../records/city.ts';
import { housePrice, REDESIGN } from '../../../../records/houses/painted-houses.ts';
import {
  isTooSmallForTown,
  MIN_PARTS,
  TOWN_HOUSE,
  townHouseComfort,
  townHouseCost,
  townHouseOn,
} from '../../../../records/houses/town-houses.ts';
import { confetti } from '../../../core/confetti.ts';
import { toast } from '../../../core/message.ts';
import { bigAnchor } from '../../../map/buildings/large-buildings.ts';
import { type Plot, ZEZO } from '../../../map/state.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { zezoLoad } from '../../../map/sync/loading.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { coins } from '../../../panel/coins.ts';
import { pts } from '../../../shared/format.ts';
import { bigSquare, touchesRoad } from '../../building/big-buildings.ts';
import { lossWarning } from '../../building/house-designers.ts';
import { itemOf } from '../../land/building-rules.ts';
import { gainOf } from '../../land/gains.ts';
import { isReservedForShop } from '../../land/new-land/first-shop.ts';
import { confirmPayment } from '../../land/new-land/paying.ts';
import { findLandAction } from '../../land/parcels/parcels.ts';
import { showPlotAlone } from '../../land/show-plot.ts';
import { minutesLeft } from '../../land/time-left.ts';
import { openBuilder } from '../builder/builder.ts';
import type { BuilderMode } from '../builder/mode.ts';

/** Opens the builder for the house on a plot, or for a new one on a square of empty plots around it. */
export function buildInTown(plot: PlotTile) {
  const site = plot.item ? plot : bigSquare(plot.x, plot.y, 2, plot.handle);
  const refusal = site && whyNotOn(site, plot);
  if (refusal) refuse(refusal);
  else if (site) void openBuilder(modeOf(site));
  else
    toast(
      'A house you design stands on 4 plots (2 x 2). Buy a square of four empty plots first, then build here.',
      false,
      findLandAction(2, ({ x, y }) => suitsZone(itemOf(TOWN_HOUSE), x, y)),
    );
}

/** Returns the error code if no house may be built or changed there, whatever its design. */
export function whyNotOn(site: Plot, { item, damaged_at }: PlotTile) {
  const { me } = ZEZO;
  if (!me) return 'sign_in';
  if (me.balance < 0) return 'in_debt';
  if (damaged_at) return 'damaged';
  if (item) return null;
  if (!touchesRoad(site, 2)) return 'no_road';
  return isReservedForShop({ ...itemOf(TOWN_HOUSE), cost: 0 }, site, me) ? 'first_shop_plot' : null;
}

function modeOf({ x, y }: Plot): BuilderMode {
  const standing = () => {
    const tile = bigAnchor({ x, y });
    return tile?.item === TOWN_HOUSE ? tile : undefined;
  };
  const before = () => ({ custom_cost: standing()?.custom_cost ?? null });
  const due = (cost: number) => housePrice(cost, before());
  const lifts = (perk: number) => gainOf({ ...itemOf(TOWN_HOUSE), perk }, standing() ?? { x, y });
  return {
    title: `🏗️ Your house · plot ${x}, ${y}`,
    place: `plot ${x},${y}`,
    stored() {
      const tile = standing();
      return (tile && townHouseOn(tile)) ?? {};
    },
    renew: () => zezoLoad(true),
    level: () => ZEZO.me?.level ?? 1,
    price(design) {
      const cost = townHouseCost(design);
      const isNew = !standing();
      const house = `House ${coins(cost)}`;
      return isNew
        ? { parts: [house], result: 'Paid when you build', isDue: true }
        : { parts: [house], result: `To rebuild ${coins(due(cost))}`, isDue: false };
    },
    saveText: '🏡 Build on my plot',
    async save(design, base) {
      if (isTooSmallForTown(design)) {
        toast(`Draw some walls and a floor first (at least ${MIN_PARTS} of each).`);
        return false;
      }
      const cost = townHouseCost(design);
      const isNew = !standing();
      const question = {
        title: `Build this house on your plot for ${coins(due(cost))}?`,
        text: isNew
          ? `It lifts the rent of all your shops by ${lifts(townHouseComfort(cost))}%.`
          : lossWarning(cost, before()) ||
            `You pay the difference with what you built here before, plus ${pts(REDESIGN)} ¢ for a rebuild.`,
      };
      if (!(await confirmPayment(due(cost), { ...question, yes: 'Build', no: 'Keep drawing' }))) return false;
      const minutes = isNew ? buildMinutes(cost) : 0;
      const outcome = minutes ? `opens in ${minutesLeft(60 * minutes)}` : 'is built';
      const site = { p_x: x, p_y: y, p_design: design, p_seen: base };
      const answer = await zezoAct(
        'empire_build_house3d',
        site,
        (built) => `🏡 Your house ${outcome}! ${coins(built.cost)} paid · +${lifts(built.comfort)}% comfort`,
      );
      if (answer) confetti();
      return Boolean(answer);
    },
    closesWhenSaved: true,
    closed(isSaved) {
      const tile = standing();
      if (!isSaved || !tile) return;
      showPlotAlone(tile, { middle: { x: tile.x - 0.5, y: tile.y - 0.5 } });
    },
  };
}
