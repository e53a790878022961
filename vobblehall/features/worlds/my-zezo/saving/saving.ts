import type { MyZezoCell, MyZezoCity } from '../../../../../records/worlds/my-zezo/city.ts';
import { rpc } from '../../../../core/backend.ts';
import { isRefused } from '../../../../core/errors.ts';
import { toast } from '../../../../core/message.ts';
import { AUTH } from '../../../../core/player.ts';
import {
  askWhich,
  type Change,
  changesBetween,
  disputed,
  stillOpen,
  withChanges,
} from '../../../../map/sync/changes.ts';
import { refuse } from '../../../../map/sync/refusing.ts';
import { KEY, SB } from '../../../../shared/address.ts';
import { rid } from '../../../../shared/device.ts';
import { cityChanged, citySaved, layOut, MC, mcCells, savingChanged, tilesOf } from '../state.ts';
import { celebrate } from './celebrate.ts';
import { changesLeft, keepUnsent } from './unsent.ts';

/*
 * One save at a time, which names the version that it began with. Where another device has saved since, the player's
 * changes go into the city as it is now. One without an answer is sent again as it was, however much was built since: the
 * device has to keep what came after each that may have arrived.
 */

interface Save {
  name: string;
  cells: readonly MyZezoCell[];
}

/** A save waits for further taps, in milliseconds. */
const SOON = 900;
/** A failed one is tried again after so long, and then after twice as long each time. */
const [FIRST_PAUSE, LONGEST_PAUSE] = [2000, 30_000];
const NO_ROOM =
  'Your city is not saved yet, and this device has no room left to keep it for you. Leave this page open.';

/** The own city as the server has it. */
let known: { version: number; cells: readonly MyZezoCell[] } | undefined;
/** What was sent since, as long as no answer has come. */
let sent: Save[] = [];
/** What was built on this device where another one has built, too: the player is being asked which of both stays. */
let inQuestion: Change<MyZezoCell>[] = [];
let running: Promise<void> | undefined;
let timer: ReturnType<typeof setTimeout> | undefined;
let pause = FIRST_PAUSE;
/** The device could keep what isn't saved. */
let hasRoom = true;

export function install() {
  // The network is back, or the player came back to a page that was closing.
  for (const kind of ['online', 'pageshow'])
    window.addEventListener(kind, () => void saveCity().catch(() => {}));
  window.addEventListener('pagehide', saveAtTheEnd);
  // Phones close pages that nobody looks at without a word.
  document.addEventListener('visibilitychange', () => {
    if (document.hidden) void saveCity().catch(() => {});
  });
}

/** The same as `takeIn`, while the player looks at the map: only what is new there is painted again. */
export function showNewest(city: MyZezoCity) {
  const before = MC.me && { ...MC.me };
  takeIn(city);
  if (MC.view) return;
  if (before?.size !== city.size) return cityChanged();
  const news = changesBetween(before.data.c, mcCells());
  if (news.length) cityChanged(tilesOf(news));
  citySaved(before.score);
}

/**
 * Takes in the own city as the server has it now, with all that the player has changed since. What another device has
 * built on the same land stays, unless the player chooses theirs.
 */
export function takeIn(city: MyZezoCity) {
  // An answer from before the last save would undo it.
  if (known && city.version < known.version) return;
  // Nobody has saved since. What is being saved may still arrive, and would else look like another device's.
  if (MC.me && city.version === known?.version) {
    Object.assign(MC.me, city, { data: MC.me.data });
    return;
  }
  const { c } = city.data;
  const arrived = sent.findLast(({ name }) => city.saves.includes(name));
  const before = arrived ?? known;
  const changes = MC.me && before ? changesBetween(before.cells, MC.me.data.c) : changesLeft(city);
  known = { version: city.version, cells: c };
  sent = [];
  const open = stillOpen(c, changes);
  MC.me = { ...city, data: { c: withChanges(c, open) } };
  if (open.length) mcSaveSoon();
  else settle();
  const twice = disputed(c, changes);
  if (twice.length) void choose(city.handle, twice);
}

async function choose(handle: string, changes: Change<MyZezoCell>[]) {
  const isAsked = inQuestion.length > 0;
  inQuestion = [...inQuestion, ...changes];
  remember();
  if (isAsked) return;
  const question = 'In your small city, you have built on the same land on another device.';
  const choice = await askWhich(question, undefined, '');
  if (MC.me?.handle !== handle) return;
  const chosen = inQuestion;
  inQuestion = [];
  if (choice === 'here') {
    layOut(withChanges(MC.me.data.c, chosen), tilesOf(chosen));
    mcSaveSoon();
  } else remember();
}

/** Somebody else plays now. What couldn't be saved stays on the device. */
export function forgetCity() {
  clearTimeout(timer);
  known = undefined;
  sent = [];
  inQuestion = [];
  MC.me = null;
  tell('saved');
}

/** Saves the own city once the player pauses. */
export function mcSaveSoon() {
  remember();
  tell('soon');
  saveAfter(SOON);
}

/** Saves all that has changed, now; throws where that can't be. */
export function saveCity() {
  clearTimeout(timer);
  running ??= sendAll().finally(() => {
    running = undefined;
  });
  return running;
}

function saveAfter(milliseconds: number) {
  clearTimeout(timer);
  timer = setTimeout(() => void saveCity().catch(() => {}), milliseconds);
}

function unsaved() {
  return MC.me && known ? changesBetween(known.cells, MC.me.data.c) : [];
}

/** Keeps on the device what the server may not have yet, if anything, and tells whether there was room for it. */
function remember() {
  const { me } = MC;
  if (!me) return true;
  const changes = [...unsaved(), ...inQuestion];
  const since = sent.map(({ name, cells }) => ({
    save: name,
    changes: [...changesBetween(cells, me.data.c), ...inQuestion],
  }));
  return keepUnsent(me.handle, changes.length || since.length ? { changes, since } : undefined);
}

function settle() {
  pause = FIRST_PAUSE;
  remember();
  tell('saved');
}

function tell(saving: typeof MC.saving) {
  MC.saving = saving;
  savingChanged();
}

async function sendAll() {
  if (!MC.me) return;
  const { handle } = MC.me;
  // What was built since stays on the device of whoever logs out meanwhile.
  const isGone = () => MC.me?.handle !== handle;
  try {
    while (sent.length || unsaved().length) await sendOnce();
  } catch (error) {
    if (isGone()) throw error;
    tell('later');
    const isKept = remember();
    if (hasRoom && !isKept) toast(NO_ROOM);
    hasRoom = isKept;
    // A city without time, such as during a restart, has refused nothing.
    if (isRefused(error)) refuse(error);
    else {
      saveAfter(pause);
      pause = Math.min(2 * pause, LONGEST_PAUSE);
    }
    throw error;
  }
  if (!isGone()) settle();
}

async function sendOnce() {
  const { me } = MC;
  if (!me || !known) return;
  const save = sent.at(-1) ?? newSave(me.data.c);
  const given = { p_data: { c: save.cells }, p_version: known.version, p_save: save.name };
  try {
    const { milestones, ...counted } = await rpc('empire_mycity_save', given);
    if (MC.me !== me) return;
    known = { version: counted.version, cells: save.cells };
    sent = [];
    const { score } = me;
    Object.assign(me, counted, { n: save.cells.length });
    for (const { s, badge } of milestones) {
      me.ms_done.push(s);
      if (badge) me.badges.push(badge);
    }
    celebrate(milestones);
    citySaved(score);
  } catch (error) {
    if (!isRefused(error)) throw error;
    if (error.code !== 'city_changed') {
      // It never arrived, and the player may build something else.
      sent = sent.filter((each) => each !== save);
      throw error;
    }
    const city = await rpc('empire_mycity_get', {});
    if (MC.me !== me) return;
    showNewest(city);
  }
}

function newSave(cells: readonly MyZezoCell[]) {
  const save = { name: rid(), cells };
  sent.push(save);
  remember();
  return save;
}

/** The page closes: nobody waits for the answer, and a save under way arrives before this one. */
function saveAtTheEnd() {
  const { me } = MC;
  if (!me || !known || !unsaved().length || (running && sent.at(-1)?.cells === me.data.c)) return;
  const save = newSave(me.data.c);
  const p_version = known.version + Number(Boolean(running));
  const headers = { apikey: KEY, Authorization: `Bearer ${AUTH?.at}`, 'Content-Type': 'application/json' };
  const body = JSON.stringify({ p_data: { c: save.cells }, p_version, p_save: save.name });
  fetch(`${SB}/rest/v1/rpc/empire_mycity_save`, { method: 'POST', headers, body, keepalive: true }).catch(
    () => {},
  );
}
