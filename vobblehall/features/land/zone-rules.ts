import { zoneWorth } from '../../../records/land/land-price.ts';
import { isRoad, type Zone, zoneXY } from '../../../records/plots.ts';
import { HILLS_COMFORT, zoneRent } from '../../../records/rent.ts';
import { isReserved } from '../../../records/reserved-land.ts';
import { percent } from '../../../records/text.ts';
import { tileAt } from '../../map/plots/grid.ts';
import { type Plot, ZEZO } from '../../map/state.ts';
import { CERR } from '../../map/sync/action-errors.ts';
import { $, el } from '../../shared/elements.ts';
import { cityCard } from './world-cards.ts';

/** Shows the rules of a zone on the card of a plot. */
export function install() {
  Object.assign(CERR, REFUSALS);
  cityCard.after('zone rules', () => {
    const { sel } = ZEZO;
    const rule = sel && isForPlayers(sel) && ruleOf(sel);
    if (rule) $('ctile')?.append(el('small', 'v4zone', rule));
  });
}

function ruleOf({ x, y }: Plot) {
  const rule = ZINFO[zoneXY(x, y)];
  return rule && `📍 ${rule}`;
}

function isForPlayers({ x, y }: Plot) {
  return !isRoad(x, y) && (!isReserved(x, y) || tileAt(x, y) !== null);
}

function cheaper(zone: keyof typeof zoneWorth) {
  return percent(1 - zoneWorth[zone]);
}

const ZINFO: Partial<Record<Zone, string>> = {
  harbor: `The Harbor: +${percent(zoneRent.harbor)} rent for businesses, +${percent(zoneRent.harborHotel)} for hotels. Build a Marina here.`,
  hills: `Divo Hills: homes give ${percent(HILLS_COMFORT - 1)} more comfort.`,
  industrial: `Industrial zone: the only place for factories and other industry. Land is ${cheaper('industrial')} cheaper, industry pays +${percent(zoneRent.industrial)} and pollutes half as much.`,
  south: `South Side: land ${cheaper('south')} cheaper.`,
  suburbs: `The Suburbs: land ${cheaper('suburbs')} cheaper. Build your own 3D house here (also in Divo Hills).`,
  downtown: `Downtown: +${percent(zoneRent.downtown)} rent for everyone.`,
};

const REFUSALS = {
  not_buildable: "You can't build here: that is a road, a plaza or the empty strip beside the railway.",
  tile_taken: 'Someone just bought this plot.',
  sell_building_first: 'Sell the building on this plot first.',
  max_tiles: 'You own the most plots your level allows. Level up to expand.',
  not_adjacent: 'In a neighbourhood where you already own land, a new plot must touch one of your plots.',
  area_limit:
    'You already own land in as many neighbourhoods as your level allows. Level up to start in another one, or buy next to your own plots. The Industrial Zone and Industrial Park are always open.',
  kept_for_newcomers: 'The last free plots here are kept for new players.',
  clan_district: 'This block belongs to another clan.',
  district_taken: 'Another clan already owns this block.',
  clan_has_district: 'Your clan already has a district.',
  block_not_empty: 'Only an empty block can become a clan district.',
  downtown_is_open: "Downtown is open to everyone and can't be a clan district.",
  war_block: 'The 4 blocks around Downtown are a war zone: no clan can claim them as a district.',
};
