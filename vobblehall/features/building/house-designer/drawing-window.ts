import '../../../../page/look/houses/houses.css';
import { buildMinutes } from '../../../../records/building-time.ts';
import type { HouseDesign, PlotTile } from '../../../../records/city.ts';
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
import { textOf } from '../../../core/errors.ts';
import { toast } from '../../../core/message.ts';
import { refreshOnChange } from '../../../core/news/news.ts';
import { drawCustom } from '../../../map/buildings/custom-house/custom-house.ts';
import { DAYENV, inLight } from '../../../map/light/light.ts';
import { bqAt } from '../../../map/plots/building-jobs.ts';
import { tileAt } from '../../../map/plots/grid.ts';
import { myKey } from '../../../map/plots/identity.ts';
import { ZEZO } from '../../../map/state.ts';
import { cErr } from '../../../map/sync/action-errors.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { askWhich } from '../../../map/sync/changes.ts';
import { zezoLoad } from '../../../map/sync/loading.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { readUnsaved, unsavedStore } from '../../../map/sync/unsaved-work.ts';
import { collectableCoins } from '../../../panel/best-move.ts';
import { coins } from '../../../panel/coins.ts';
import { everySecond } from '../../../panel/each-second.ts';
import { choiceOf, v3Btn } from '../../../panel/kit.ts';
import { kv } from '../../../panel/label-row.ts';
import { scrollToCard } from '../../../panel/scrolling/scroll-into-view.ts';
import { placeChecker } from '../../../panel/where-pressed.ts';
import { ask } from '../../../shared/ask.ts';
import { leaveDialog, showDialog } from '../../../shared/dialog.ts';
import { el } from '../../../shared/elements.ts';
import { itemOf, onRoad } from '../../land/building-rules.ts';
import { gainOf } from '../../land/gains.ts';
import { isReservedForShop, spendable } from '../../land/new-land/first-shop.ts';
import { minutesLeft } from '../../land/time-left.ts';
import { lossWarning } from '../house-designers.ts';
import { colourChoice } from './choices.ts';
import { drawingBoard } from './drawing-board.ts';

const TOOLS = [
  ['r', '🧱 Room'],
  ['g', '🌿 Garden'],
  ['p', '🏊 Pool'],
  ['.', '🧽 Erase'],
] as const;
/** A few rooms with a pool in front of them, and gardens along the street. */
const DEFAULT_HOUSE: SimpleHouseDesign = {
  g: `${'.'.repeat(18)}rrrr....rrrr....rrrr....pppp..${'g'.repeat(16)}`,
  f: 1,
  w: '#f2ede4',
  r: '#3b4252',
};

/** The current drawing, while the window is open. */
let HB: (SimpleHouseDesign & { plot: PlotTile; tool: string }) | null = null;

/** Drawings that couldn't be built, by plot. Players may first have to get coins on another screen. */
const unbuilt = new Map<string, Drawing>();

interface Drawing {
  drawn: SimpleHouseDesign;
  seen: HouseDesign;
}

export function drawHouse(plot: PlotTile) {
  if (HB) return;
  const refusal = whyNotOn(plot);
  if (refusal) refuse(refusal);
  else openWindow(plot);
}

/** Returns the error code if the player can't build any house there. */
export function whyNotOn(plot: PlotTile) {
  const { me } = ZEZO;
  if (!me) return 'sign_in';
  if (me.balance < 0) return 'in_debt';
  if (plot.damaged_at) return 'damaged';
  if (bqAt(plot)) return 'still_building';
  if (plot.item) return null;
  if (!onRoad(plot.x, plot.y)) return 'no_road';
  return isReservedForShop({ ...itemOf('custom'), cost: 0 }, plot, me) ? 'first_shop_plot' : null;
}

async function reloadPlot(plot: PlotTile) {
  await zezoLoad(true);
  return tileAt(plot.x, plot.y) ?? plot;
}

/** The house on a plot, if it was drawn here. */
function houseOn({ design }: PlotTile): HouseDesign {
  return isSimpleHouse(design) ? design : {};
}

function openWindow(plot: PlotTile) {
  const place = `${plot.x},${plot.y}`;
  // Unfinished drawings are stored on the device, as phones close pages in the background.
  const key = `korl-drawn-house ${myKey()} ${place}`;
  const [dropped] = readUnsaved<Drawing>(key);
  const shelf = unsavedStore(key, dropped);
  const isBuilt = dropped && contentOf(dropped.drawn) === contentOf(houseOn(plot));
  const left = unbuilt.get(place) ?? (isBuilt ? undefined : dropped);
  /** The house that the player replaces. The server compares it, as another device may have saved a different one. */
  let saved = (plot.item && left?.seen) || houseOn(plot);
  const first = { ...DEFAULT_HOUSE, ...saved };
  const { g, f, w, r } = left?.drawn ?? first;
  const house = { g, f, w, r, plot, tool: 'r' };
  HB = house;
  let startContent = contentOf(unbuilt.has(place) ? house : first);
  const dialog = el('dialog', 'chouse');
  dialog.ariaLabel = 'Design your house';
  const question = { title: 'Throw this drawing away?', text: 'The house has not been built.' };
  const isUnsaved = () => contentOf(house) !== startContent;
  const loss = () => isUnsaved() && { ...question, yes: 'Throw away', no: 'Keep drawing' };

  const preview = el('canvas');
  preview.width = 520;
  preview.height = 420;
  const figures = el('div');
  const hint = el('small', 'dn');
  hint.role = 'status';
  const order = el('div', 'crow');
  const has = el('b', 'gold');
  const balanceLine = el('p');
  balanceLine.append('You have ', has);
  order.append(balanceLine);
  everySecond(balanceLine, () => {
    const balance = coins(ZEZO.me?.balance ?? 0);
    if (has.textContent !== balance) has.textContent = balance;
  });
  const build = v3Btn(order, '', async (button) => {
    takeBuilt();
    if (stands(house.plot)) return;
    const text = lossWarning(houseCost(house), house.plot);
    const smaller = { title: 'Build a smaller house?', yes: 'Build', no: 'Keep drawing' };
    if (text && !(await ask({ ...smaller, text }))) return;
    const isHere = placeChecker();
    const site = { p_x: plot.x, p_y: plot.y, p_design: designOf(house), p_seen: saved };
    const minutes = house.plot.item ? 0 : buildMinutes(houseCost(designOf(house)));
    const opening = minutes ? `opens in ${minutesLeft(60 * minutes)}.` : 'is built!';
    const success = ({ comfort }: { comfort: number }) =>
      `🏠 Your house ${opening} Comfort +${comfortOf(comfort, plot)}%`;
    const replace = async (refusal: unknown) =>
      textOf(refusal) === 'house_changed' && (await mayReplace()) ? { ...site, p_seen: saved } : null;
    if (!(await zezoAct('empire_build_custom', site, success, button, replace))) {
      if (!dialog.open) return;
      unbuilt.set(place, { drawn: site.p_design, seen: saved });
      startContent = contentOf(site.p_design);
      return;
    }
    unbuilt.delete(place);
    confetti();
    dialog.close();
    // Players who come from the catalogue don't see the card yet.
    if (isHere()) scrollToCard();
  });
  const storeUnsaved = () => {
    const waits = unbuilt.get(place);
    if (dialog.open && isUnsaved()) shelf.store({ drawn: designOf(house), seen: saved });
    else if (waits) shelf.store(waits);
    else shelf.clear();
  };
  const update = () => {
    storeUnsaved();
    showHouse(preview, house);
    figures.replaceChildren();
    showFigures(figures, house);
    const refusal = whyNotBuilt(house);
    const isTooSmall = refusal === 'too_small_house';
    hint.textContent = isTooSmall ? cErr(refusal) : '';
    // Phones only show the price here.
    build.textContent = `Build my house · ${coins(priceOf(house))}`;
    build.disabled = isTooSmall || stands(house.plot);
    // Stays clickable, as a press explains what is missing.
    build.ariaDisabled = String(Boolean(refusal));
    dialog.style.setProperty('--wall', house.w);
    dialog.style.setProperty('--roof', house.r);
  };
  const showNewest = (newest: PlotTile) => {
    unbuilt.delete(place);
    shelf.clear();
    dialog.close();
    openWindow(newest);
  };
  /** Whether the house is already built as drawn. The server's answer may be late or lost. */
  const stands = (newest: PlotTile) => contentOf(houseOn(newest)) === contentOf(house);
  /** Asks which version to keep. Returns false if the price has risen, as players only pay what they have read. */
  const mayReplace = async () => {
    const newest = await reloadPlot(plot);
    const question = 'Your house was saved on another device meanwhile.';
    const choice = stands(newest) ? 'there' : await askWhich(question);
    if (choice === 'there') showNewest(newest);
    if (choice !== 'here') return false;
    const before = priceOf(house);
    saved = houseOn(newest);
    set({ plot: newest });
    return priceOf(house) <= before;
  };
  const set = (change: Partial<typeof house>) => {
    Object.assign(house, change);
    update();
  };
  /**
   * Finds a house that was built although the answer got lost. Otherwise, it would look like that of another device.
   */
  const takeBuilt = () => {
    const newest = tileAt(plot.x, plot.y);
    const drawn = unbuilt.get(place)?.drawn;
    if (!newest || !drawn || contentOf(houseOn(newest)) !== contentOf(drawn)) return;
    unbuilt.delete(place);
    saved = houseOn(newest);
    set({ plot: newest });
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
  const content = el('div');
  content.append(head, drawing, result, hint, order);
  dialog.append(content);

  dialog.addEventListener('close', () => {
    if (HB === house) HB = null;
    storeUnsaved();
  });
  showDialog(dialog, loss);
  update();
  takeBuilt();
  if (isUnsaved()) toast('This is what you drew last time.');
  refreshOnChange(dialog, ['own_works'], async () => {
    if (isUnsaved() || unbuilt.has(place)) return;
    const newest = await reloadPlot(plot);
    const isNews = contentOf(houseOn(newest)) !== contentOf(saved) && !stands(newest);
    if (isNews && !isUnsaved() && dialog.open) showNewest(newest);
  });
}

function designOf({ g, f, w, r }: SimpleHouseDesign): SimpleHouseDesign {
  return { g, f, w, r };
}

function contentOf({ g, f, w, r }: HouseDesign) {
  return JSON.stringify([g, f, w, r]);
}

/** Returns the error code if the house can't be built. Uncollected coins count, as the button leads to them. */
export function whyNotBuilt(house: SimpleHouseDesign & { plot: Pick<PlotTile, 'custom_cost'> }) {
  const { me } = ZEZO;
  if (isTooSmall(house)) return 'too_small_house';
  if (!me) return 'no_coins';
  const price = priceOf(house) - collectableCoins(me);
  if (price > me.balance) return 'no_coins';
  return price > spendable(me) ? 'first_shop' : '';
}

function showHouse(preview: HTMLCanvasElement, house: NonNullable<typeof HB>) {
  const surface = preview.getContext('2d');
  if (!surface) return;
  surface.clearRect(0, 0, preview.width, preview.height);
  inLight(DAYENV, () => drawCustom(surface, designOf(house), 260, 252, house.plot.skin, 6.4));
}

function comfortOf(perk: number, plot: PlotTile) {
  return gainOf({ ...itemOf('custom'), perk }, plot);
}

function showFigures(figures: HTMLElement, house: NonNullable<typeof HB>) {
  const { plot, f: floors } = house;
  kv(figures, 'Rooms', `${cellsOf(house, 'r')} × ${floors} floor${floors > 1 ? 's' : ''}`);
  kv(figures, 'Home comfort', `+${comfortOf(houseComfort(house), plot)}% on all your rent`);
  kv(figures, plot.item ? 'Rebuild cost' : 'Cost', coins(priceOf(house)), 'gold');
}

function priceOf(house: SimpleHouseDesign & { plot: Pick<PlotTile, 'custom_cost'> }) {
  return housePrice(houseCost(house), house.plot);
}
