import '../../../../page/look/houses/houses.css';
import { buildMinutes } from '../../../../records/building-time.ts';
import type { PlotTile } from '../../../../records/city.ts';
import {
  cellsOf,
  FLOORS,
  houseComfort,
  houseCost,
  housePrice,
  isSimpleHouse,
  isTooSmall,
  ROOFS,
  type SimpleHouseDesign,
  WALLS,
} from '../../../../records/houses/painted-houses.ts';
import { confetti } from '../../../core/confetti.ts';
import { drawCustom } from '../../../map/buildings/custom-house/custom-house.ts';
import { DAYENV, inLight } from '../../../map/light/light.ts';
import { bqAt } from '../../../map/plots/building-jobs.ts';
import { ZEZO } from '../../../map/state.ts';
import { cErr } from '../../../map/sync/action-errors.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { waitingCoins } from '../../../panel/best-move.ts';
import { coins } from '../../../panel/coins.ts';
import { choiceOf, v3Btn } from '../../../panel/kit.ts';
import { kv } from '../../../panel/label-row.ts';
import { leaveDialog, showDialog } from '../../../shared/dialog.ts';
import { el } from '../../../shared/elements.ts';
import { itemOf, onRoad } from '../../land/building-rules.ts';
import { spendable, waitsForShop } from '../../land/new-land/first-shop.ts';
import { minutesLeft } from '../../land/time-left.ts';
import { colourChoice } from './choices.ts';
import { drawingBoard } from './drawing-board.ts';

const TOOLS = [
  ['r', '🧱 Room'],
  ['g', '🌿 Garden'],
  ['p', '🏊 Pool'],
  ['.', '🧽 Erase'],
] as const;
/** A few rooms in the middle, a pool before them, and gardens along the street. */
const FIRST: SimpleHouseDesign = {
  g: `${'.'.repeat(18)}rrrr....rrrr....rrrr....pppp..${'g'.repeat(16)}`,
  f: 1,
  w: '#f2ede4',
  r: '#3b4252',
};

/** What is being drawn, for as long as the window is open. */
let HB: (SimpleHouseDesign & { plot: PlotTile; tool: string }) | null = null;

/** What couldn't be built yet, by its plot: whoever first has to fetch coins for it on another screen goes on with it. */
const unbuilt = new Map<string, SimpleHouseDesign>();

/** Lets the player draw the house of a plot. */
export function drawHouse(plot: PlotTile) {
  if (HB) return;
  const refusal = whyNotOn(plot);
  if (refusal) refuse(refusal);
  else openWindow(plot);
}

/** What would be refused whatever the player draws. */
function whyNotOn(plot: PlotTile) {
  const { me } = ZEZO;
  if (!me) return 'sign_in';
  if (me.balance < 0) return 'in_debt';
  if (plot.damaged_at) return 'damaged';
  if (bqAt(plot)) return 'still_building';
  if (plot.item) return null;
  if (!onRoad(plot.x, plot.y)) return 'no_road';
  return waitsForShop({ ...itemOf('custom'), cost: 0 }, plot, me) ? 'first_shop_plot' : null;
}

function openWindow(plot: PlotTile) {
  const place = `${plot.x},${plot.y}`;
  const { g, f, w, r } = unbuilt.get(place) ?? { ...FIRST, ...(isSimpleHouse(plot.design) && plot.design) };
  const house = { g, f, w, r, plot, tool: 'r' };
  HB = house;
  let begun = JSON.stringify(designOf(house));
  const dialog = el('dialog', 'chouse');
  dialog.ariaLabel = 'Design your house';
  const question = { title: 'Throw this drawing away?', text: 'The house has not been built.' };
  const loss = () =>
    JSON.stringify(designOf(house)) !== begun && { ...question, yes: 'Throw away', no: 'Keep drawing' };

  const preview = el('canvas');
  preview.width = 520;
  preview.height = 420;
  const figures = el('div');
  const hint = el('small', 'dn');
  hint.role = 'status';
  const order = el('div', 'crow');
  const build = v3Btn(order, 'Build my house', async (button) => {
    const site = { p_x: plot.x, p_y: plot.y, p_design: designOf(house) };
    const minutes = plot.item ? 0 : buildMinutes(houseCost(designOf(house)));
    const when = minutes ? `opens in ${minutesLeft(60 * minutes)}.` : 'is built!';
    const said = ({ comfort }: { comfort: number }) => `🏠 Your house ${when} Comfort +${comfort / 100}%`;
    if (!(await zezoAct('empire_build_custom', site, said, button))) {
      unbuilt.set(place, site.p_design);
      begun = JSON.stringify(site.p_design);
      return;
    }
    unbuilt.delete(place);
    confetti();
    dialog.close();
  });
  const update = () => {
    showHouse(preview, house);
    figures.replaceChildren();
    showFigures(figures, house);
    const refusal = whyNotBuilt(house);
    hint.textContent = refusal && cErr(refusal);
    build.disabled = Boolean(refusal);
    dialog.style.setProperty('--wall', house.w);
    dialog.style.setProperty('--roof', house.r);
  };
  const set = (change: Partial<typeof house>) => {
    Object.assign(house, change);
    update();
  };

  const board = drawingBoard(house.g, (cell) => {
    const { g, tool } = house;
    if (g[cell] !== tool) set({ g: g.slice(0, cell) + tool + g.slice(cell + 1) });
    return tool;
  });
  const head = el('header');
  head.append(el('h3', null, '🏠 Design your house'));
  v3Btn(head, '✕', () => leaveDialog(dialog), 'ghost').ariaLabel = 'Close';
  const drawing = el('section');
  drawing.append(
    choiceOf('Tools', TOOLS, house.tool, (tool) => set({ tool })),
    board,
    el('small', null, 'Click or drag to paint. The top of the grid is the back of your plot.'),
  );
  const result = el('section');
  const floors = FLOORS.map((count) => [count, String(count)] as const);
  const choices = el('div', 'cpots');
  choices.append(
    el('span', null, 'Floors'),
    choiceOf('Floors', floors, house.f, (count) => set({ f: count })),
    el('span', null, 'Walls'),
    colourChoice('Walls', WALLS, house.w, (colour) => set({ w: colour })),
    el('span', null, 'Roof'),
    colourChoice('Roof', ROOFS, house.r, (colour) => set({ r: colour })),
  );
  result.append(preview, choices, figures);
  const sheet = el('div');
  sheet.append(head, drawing, result, hint, order);
  dialog.append(sheet);

  dialog.addEventListener('close', () => {
    HB = null;
  });
  update();
  showDialog(dialog, loss);
}

function designOf({ g, f, w, r }: SimpleHouseDesign): SimpleHouseDesign {
  return { g, f, w, r };
}

/** Whoever has enough with the coins that wait for them is led to these by the button, without losing the drawing. */
export function whyNotBuilt(house: SimpleHouseDesign & { plot: Pick<PlotTile, 'custom_cost'> }) {
  const { me } = ZEZO;
  if (isTooSmall(house)) return 'too_small_house';
  if (!me) return 'no_coins';
  const price = housePrice(houseCost(house), house.plot) - waitingCoins(me);
  if (price > me.balance) return 'no_coins';
  return price > spendable(me) ? 'first_shop' : '';
}

/** The house at noon, at whatever hour it is drawn. */
function showHouse(preview: HTMLCanvasElement, house: NonNullable<typeof HB>) {
  const surface = preview.getContext('2d');
  if (!surface) return;
  surface.clearRect(0, 0, preview.width, preview.height);
  inLight(DAYENV, () => drawCustom(surface, designOf(house), 260, 252, house.plot.skin, 6.4));
}

function showFigures(figures: HTMLElement, house: NonNullable<typeof HB>) {
  const { plot, f: floors } = house;
  kv(figures, 'Rooms', `${cellsOf(house, 'r')} × ${floors} floor${floors > 1 ? 's' : ''}`);
  kv(figures, 'Home comfort', `+${houseComfort(house) / 100}% on all your rent`);
  kv(figures, plot.item ? 'Rebuild cost' : 'Cost', coins(housePrice(houseCost(house), plot)), 'gold');
}
