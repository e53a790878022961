import '../../../../page/look/clans/wars.css';
import { MAX_CLAN_MEMBERS } from '../../../../records/clans/clan.ts';
import { sfx } from '../../../core/sounds.ts';
import { coverPage } from '../../../map/frame/frame-loop.ts';
import { pictureArrived } from '../../../map/pictures/sprites.ts';
import { cErr } from '../../../map/sync/action-errors.ts';
import { recordZoom, STILL_AFTER_MS } from '../../../map/view/zooming.ts';
import { everySecond } from '../../../panel/each-second.ts';
import { showFailure } from '../../../panel/kit.ts';
import { hasEntry } from '../../../panel/menu/menu.ts';
import { closePanel } from '../../../panel/phone-panel.ts';
import { showScreen } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { timeUntil } from '../../../shared/format.ts';
import { attackDistrict } from './attack.ts';
import { drawWars } from './drawing.ts';
import { watchGestures } from './gestures.ts';
import { showSheet } from './sheet.ts';
import { WAR, warsLoad } from './state.ts';

const REFRESH_MS = 20_000;
/** Pixels that stay visible around and below the name of a selected district. */
const ROOM = 110;

interface Overlay {
  close(): void;
  canvas: HTMLCanvasElement;
  bar: HTMLElement;
  /** The time left, and the player's role. */
  week: HTMLElement;
  player: HTMLElement;
  sheet: HTMLElement;
}

let open: Overlay | undefined;
let askedAt = 0;
/** Redraws the map at full resolution when the zoom stops. */
let sharpening: ReturnType<typeof setTimeout>;

export function warsOpen() {
  warsClose();
  closePanel();
  Object.assign(WAR, { zm: 1, px: 0, py: 0, sel: 0, more: false, lay: undefined });
  const root = el('dialog', 'cwmap');
  root.ariaLabel = 'Clan Wars';
  const canvas = el('canvas');
  const bar = el('header', 'cwbar');
  const title = el('div');
  const week = el('small', null, 'Loading…');
  title.append(el('b', null, '⚔️ Clan Wars'), week);
  bar.append(button('✕', 'Back to the city', warsClose), title);
  if (hasEntry('tourney')) bar.append(button('🏆', 'Tournaments', () => closeAndOpen('tourney')));
  const player = el('p', 'cwme');
  const sheet = el('section', 'cwsheet');
  sheet.append(el('p', null, 'Loading…'));
  const zooming = el('div', 'cwzoom');
  zooming.dataset.again = '';
  zooming.append(
    button('+', 'Zoom in', () => zoom(1.25)),
    button('−', 'Zoom out', () => zoom(0.8)),
    button('⟲', 'See all districts', () => {
      Object.assign(WAR, { zm: 1, px: 0, py: 0 });
      warsDraw();
    }),
  );
  const top = el('div', 'cwtop');
  top.append(bar, player, zooming);
  root.append(canvas, top, sheet);
  const close = coverPage(
    root,
    () => {
      open = undefined;
    },
    warsOpen,
  );
  open = { close, canvas, bar, week, player, sheet };
  new ResizeObserver(warsDraw).observe(canvas);
  watchGestures(canvas, { draw: warsDraw, zoom, pick: warsPick });
  refresh();
  everySecond(root, tick);
}

export function warsClose() {
  open?.close();
}

export function install() {
  pictureArrived.after('clan wars', () => open && requestAnimationFrame(warsDraw));
}

/** Closes the map and opens a screen of the panel. */
function closeAndOpen(screen: string) {
  warsClose();
  showScreen(screen);
}

function button(text: string, title: string, press: () => void) {
  const element = el('button', null, text);
  element.type = 'button';
  element.title = title;
  element.ariaLabel = title;
  element.onclick = press;
  return element;
}

function zoom(factor: number) {
  WAR.zm = Math.min(2.5, Math.max(0.6, WAR.zm * factor));
  recordZoom();
  warsDraw();
  clearTimeout(sharpening);
  sharpening = setTimeout(warsDraw, STILL_AFTER_MS + 10);
}

function warsPick(district: number) {
  if (district) sfx('click');
  WAR.sel = district;
  change();
  if (district) keepVisible(district);
}

function warsDraw() {
  if (open) drawWars(open.canvas, open.bar.offsetHeight);
}

function warsSheet() {
  if (open) showSheet(open.sheet, { change, attack, closeAndOpen });
}

function change() {
  warsDraw();
  warsSheet();
}

async function attack(district: number, button: HTMLButtonElement) {
  if (await attackDistrict(district, button)) refresh();
}

/** Moves the map so that the sheet doesn't cover the district. */
function keepVisible(id: number) {
  const name = WAR.lay?.names.find((each) => each.id === id);
  if (!open || !name) return;
  const { clientWidth } = open.canvas;
  const bounds = open.sheet.getBoundingClientRect();
  const middle = name.left + name.width / 2;
  const isBeside = clientWidth - bounds.right > 2 * ROOM && bounds.left < ROOM;
  const first = isBeside ? bounds.right + ROOM : ROOM;
  const aside = Math.max(0, first - middle) - Math.max(0, middle + ROOM - clientWidth);
  const hidden = isBeside ? 0 : Math.max(0, name.top + ROOM - bounds.top);
  if (!aside && !hidden) return;
  WAR.px += aside;
  WAR.py -= hidden;
  warsDraw();
}

async function refresh() {
  askedAt = Date.now();
  try {
    await warsLoad(true);
  } catch (error) {
    if (WAR.d || !open) return;
    open.sheet.replaceChildren();
    return showFailure(open.sheet, `Clan Wars could not load: ${cErr(error)}`, refresh);
  }
  warsDraw();
  warsTop();
  warsSheet();
}

function tick() {
  if (document.hidden) return;
  warsTop();
  if (Date.now() - askedAt > REFRESH_MS) refresh();
}

function warsTop() {
  const { d } = WAR;
  if (!open || !d) return;
  const left = timeUntil(d.ends_at);
  open.week.textContent = `Week ends in ${left} · middle districts pay double`;
  open.player.replaceChildren(...statusText(d));
}

function statusText({ signed_in, clan, me, rules }: NonNullable<typeof WAR.d>) {
  if (!signed_in) return [el('b', null, 'Sign in'), ' to fight for your clan'];
  if (!clan) return [el('b', null, 'No clan yet.'), ' Join a clan to fight for districts.'];
  const tag = el('b', null, `[${clan.tag}]`);
  tag.translate = false;
  const members = ` ${clan.members}/${MAX_CLAN_MEMBERS} members · `;
  if (!clan.eligible) return [tag, members, 'needs ', el('b', null, rules.need), ' members to fight'];
  return [tag, members, el('b', null, me?.left), ' attacks left today'];
}
