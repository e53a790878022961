import type { MeRecord } from '../../../records/city.ts';
import { DAYS_TO_REPAIR } from '../../../records/damage.ts';
import { isX } from '../../core/player.ts';
import { bqAt, bqLeft } from '../../map/plots/building-jobs.ts';
import { myKey, v3Mine } from '../../map/plots/identity.ts';
import { cgGo } from '../../map/showing.ts';
import { ZEZO } from '../../map/state.ts';
import { V3 } from '../../map/town.ts';
import { zezoHome } from '../../map/view/camera.ts';
import { coins } from '../../panel/coins.ts';
import { v3Btn } from '../../panel/kit.ts';
import { leadsSomewhere } from '../../panel/menu/menu.ts';
import { showScreen, V3P } from '../../panel/screens.ts';
import { el } from '../../shared/elements.ts';
import { earnCoins } from '../guide/lead.ts';
import { type Move, storyMove } from '../guide/story/next-move.ts';
import { itemOf, onRoad } from '../land/building-rules.ts';
import { emptyPlots, findFreeLand, findNextPlot, findSite, goTo } from '../land/first-land.ts';
import { cheapestShop } from '../land/first-shop.ts';
import { minutesLeft } from '../land/time-left.ts';
import { collectRent } from './coins-box.ts';

/** Where buildings pay every day, by their screens. */
const PAYING_MAPS = { lakes: 'Korl Lakes', snow: 'Vude Dadu', neon: 'Vuvu Rud' };
const oneOf = new Intl.ListFormat('en-GB', { type: 'disjunction' });

/** What brings the player on most right now. Moves on a screen that isn't there are no moves. */
export function bestMove(me: MeRecord): Move | undefined {
  const { balance, pending, rent, tiles, max_tiles, earned, first_shop = null, next_plot, free_coins } = me;
  const empty = emptyPlots().length;
  const shop = first_shop ?? cheapestShop();
  const canSettle = tiles < max_tiles && balance >= (next_plot ?? 0) + cheapestBuilding();
  if (balance < 0 || me.debt_since)
    return {
      icon: '⚠️',
      title: 'Get out of debt',
      text: 'You cannot build or collect while in debt. Sell a building or trade back into profit.',
      button: 'Sell or trade',
      act: () => showScreen('build'),
    };
  const ruin = Object.values(ZEZO.map).find((tile) => tile.damaged_at && v3Mine(tile));
  if (ruin?.item)
    return {
      icon: '🧯',
      title: `Repair your ${itemOf(ruin.item).name}`,
      text: `It earns nothing until it is repaired. After ${DAYS_TO_REPAIR} days without a repair the building is cleared away and only the plot stays.`,
      button: 'Show me',
      act: () => goTo(ruin),
    };
  if (pending >= 1000)
    return {
      icon: '🏦',
      title: `Collect ${coins(pending)} rent`,
      text: 'Rent stops growing after 3 days. Collect it now and spend it on your next building.',
      button: 'Collect now',
      act: collectRent,
    };
  if (V3P.hall && V3.hall?.is_waiting && V3.hall.mayor?.toLowerCase() === myKey())
    return {
      icon: '👑',
      title: 'You are the Mayor',
      text: 'Sign an ordinance for the whole city. If you let the first day pass, the city clerk signs for you.',
      button: 'Choose an ordinance',
      act: () => showScreen('hall'),
    };
  const [site] = emptyPlots();
  if (site && me.awards.length)
    return {
      icon: '🏆',
      title: 'Put up your trophy',
      text: 'It costs nothing and stands on an empty plot for everybody to see. Shops beside it earn more.',
      button: 'Choose a place',
      act: () => goTo(site),
    };
  if (!tiles)
    return {
      icon: '📍',
      title: 'Buy your first plot',
      text: 'Tap a green plot on the map. Downtown (the middle) pays +25% rent, so start as close to it as you can.',
      button: 'Show me',
      act: findFreeLand,
    };
  if (!earned && pending >= 1)
    return {
      icon: '🏦',
      title: 'Collect your first rent',
      text: 'Your first guests have been and paid. Rent grows day and night, for max 3 days: come back often and press Collect.',
      button: 'Collect now',
      act: collectRent,
    };
  if (first_shop !== null && !emptyPlots().some(({ x, y }) => onRoad(x, y)))
    return {
      icon: '🏪',
      title: 'Make room for your first shop',
      text: 'A shop needs an empty plot with a street beside it. Sell what stands on one, or a plot without a street.',
      button: 'Show my empire',
      act: zezoHome,
    };
  if (me.partner_offer && V3P.partners) return answerOffer(me.partner_offer);
  const story = storyMove(me);
  if (story) return story;
  if (empty && balance >= shop)
    return {
      icon: '🏪',
      title: 'Build a shop on your empty plot',
      text: `You own ${empty} empty plot${empty > 1 ? 's' : ''}. A shop pays rent every hour; trees or a fountain next to it add extra.`,
      button: 'Open Build',
      act: findSite,
    };
  const missing = `Earn ${coins(shop - balance)} more for a shop`;
  if (empty && free_coins && V3P.earn) return freeCoins(missing);
  // A plot with a street is too good for a tree.
  if (emptyPlots().some(({ x, y }) => onRoad(x, y)) && V3P.earn)
    return {
      icon: '🪙',
      title: missing,
      text: 'Your empty plot has a street: keep it for a shop. Jobs around town, missions and rent bring the coins.',
      button: 'Earn coins',
      act: earnCoins,
    };
  if (empty && balance >= cheapestBuilding())
    return {
      icon: '🌳',
      title: 'Plant something beside your shop',
      text: 'Trees, flowers and benches add rent to every shop beside them.',
      button: 'Open Build',
      act: findSite,
    };
  if (canSettle && balance >= 1.5 * shop) return nextPlot(me);
  if (!me.clan && isX() && leadsSomewhere('clans'))
    return {
      icon: '🛡️',
      title: 'Join a clan',
      text: 'A clan gives you a district, a shared HQ and a weekly bonus on profit.',
      button: 'Find a clan',
      act: () => cgGo('clans'),
    };
  const maps = Object.entries(PAYING_MAPS).flatMap(([screen, name]) => (V3P[screen] ? name : []));
  if (maps.length)
    return {
      icon: '🗺️',
      title: 'Build on another map',
      text: `Every extra map adds +10% to your daily map income. Fly to ${oneOf.format(maps)} from the airport.`,
      button: 'See the maps',
      act: () => showScreen('menu_travel'),
    };
  if (canSettle) return nextPlot(me);
  if (free_coins && V3P.earn) return freeCoins(`Take ${coins(free_coins)} for free`);
  const works = Object.values(ZEZO.map).find((tile) => bqAt(tile)?.mine);
  if (works?.item && works.job)
    return {
      icon: '🏗️',
      title: `Your ${itemOf(works.item).name} opens in ${minutesLeft(bqLeft(works.job))}`,
      text: 'Until then it earns nothing. Have a look at how it grows, or come back when it is open.',
      button: 'Show me',
      act: () => goTo(works),
    };
  if (rent)
    return {
      icon: '🌙',
      title: `Come back tomorrow for ${coins(rent)}`,
      text: 'Rent builds up for max 3 days. Come back often and press Collect.',
      ...(V3P.missions && { button: 'Daily missions', act: () => showScreen('missions') }),
    };
}

function answerOffer({ owner, item, pct, price }: NonNullable<MeRecord['partner_offer']>): Move {
  return {
    icon: '🤝',
    title: `${owner} wants you as a partner`,
    text: `You pay ${coins(price)} once and get ${pct}% of the rent of their ${itemOf(item).name}.`,
    button: 'See the offer',
    act: () => showScreen('partners'),
  };
}

/** Adds the card of the best move. */
export function moveCard(body: HTMLElement, me: MeRecord) {
  const move = bestMove(me);
  if (!move) return;
  const card = el('section', 'cbox warm cmove');
  const name = el('small');
  name.append(el('b', 'dn', 'Best move now'));
  card.append(name, el('h4', null, `${move.icon} ${move.title}`), el('p', null, move.text));
  if (move.button && move.act) v3Btn(card, move.button, move.act);
  body.append(card);
}

function freeCoins(title: string): Move {
  return {
    icon: '🪙',
    title,
    text: 'They wait for you: your daily reward, and what your first steps have earned.',
    button: 'Free coins',
    act: earnCoins,
  };
}

function nextPlot({ tiles, max_tiles }: MeRecord): Move {
  return {
    icon: '➕',
    title: 'Buy the plot next to yours',
    text: `Plots next to each other form a block. Your level allows ${max_tiles} plots, you own ${tiles}.`,
    button: 'Show my empire',
    act: () => findNextPlot(),
  };
}

/** Land is only worth buying with something to put on it. */
function cheapestBuilding() {
  const costs = ZEZO.items.flatMap(({ cost, lvl }) => (cost > 0 && lvl === 1 ? cost : []));
  return costs.length ? Math.min(...costs) : 300;
}
