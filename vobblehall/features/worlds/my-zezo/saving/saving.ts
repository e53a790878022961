import type { MyZezoCell, MyZezoCity } from '../../../../../records/worlds/my-zezo/city.ts';
import { rpc } from '../../../../core/backend.ts';
import { isRefused } from '../../../../core/errors.ts';
import { toast } from '../../../../core/message.ts';
import { AUTH } from '../../../../core/player.ts';
import {
  askWhich,
  type Change,
  changesBetween,
  findConflicts,
  unchangedSince,
  withChanges,
} from '../../../../map/sync/changes.ts';
import { refuse } from '../../../../map/sync/refusing.ts';
import { KEY, SB } from '../../../../shared/address.ts';
import { rid } from '../../../../shared/device.ts';
import { cityChanged, citySaved, MC, mcCells, savingChanged, setCells, tilesOf } from '../state.ts';
import { celebrate } from './celebrate.ts';
import { storeUnsent, unsentChanges } from './unsent.ts';

/*
 * Saves run one at a time, and name the version that they are based on. If another device has saved since, the player's
 * changes are applied to the new version. A save without an answer is resent unchanged, so the device keeps the changes
 * since each save that may have arrived.
 */

interface Save {
  name: string;
  cells: readonly MyZezoCell[];
}

/** The debounce delay of saves, in milliseconds. */
const SAVE_DELAY_MS = 900;
/** Milliseconds before a failed save is retried. The pause doubles each time. */
const [FIRST_PAUSE, MAX_PAUSE] = [2000, 30_000];
const NO_ROOM =
  'Your city is not saved yet, and this device has no room left to keep it for you. Leave this page open.';

/** The player's city as the server has it. */
let onServer: { version: number; cells: readonly MyZezoCell[] } | undefined;
/** Saves without an answer. */
let sent: Save[] = [];
/** Conflicting changes, while the player is asked which ones to keep. */
let conflicts: Change<MyZezoCell>[] = [];
let running: Promise<void> | undefined;
let timer: ReturnType<typeof setTimeout> | undefined;
let pause = FIRST_PAUSE;
/** Whether the device had room for the unsaved changes. */
let hasRoom = true;

export function install() {
  // The network is back, or the browser has restored a closed page.
  for (const kind of ['online', 'pageshow'])
    window.addEventListener(kind, () => void saveCity().catch(() => {}));
  window.addEventListener('pagehide', saveOnPageHide);
  // Phones may close hidden pages without any further event.
  document.addEventListener('visibilitychange', () => {
    if (document.hidden) void saveCity().catch(() => {});
  });
}

/** Like `applyServerVersion`, for the city on screen: repaints only the tiles that have changed. */
export function showNewest(city: MyZezoCity) {
  const before = MC.me && { ...MC.me };
  applyServerVersion(city);
  if (MC.view) return;
  if (before?.size !== city.size) return cityChanged();
  const news = changesBetween(before.data.c, mcCells());
  if (news.length) cityChanged(tilesOf(news));
  citySaved(before.score);
}

/**
 * Takes the server's version of the player's city, and applies all unsaved changes to it. What another device has built
 * on the same land stays, unless the player chooses their own.
 */
export function applyServerVersion(city: MyZezoCity) {
  // A stale answer would undo the last save.
  if (onServer && city.version < onServer.version) return;
  // Keeps `sent`: a pending save may still arrive, and would look like that of another device.
  if (MC.me && city.version === onServer?.version) {
    Object.assign(MC.me, city, { data: MC.me.data });
    return;
  }
  const { c } = city.data;
  const arrived = sent.findLast(({ name }) => city.saves.includes(name));
  const before = arrived ?? onServer;
  const changes = MC.me && before ? changesBetween(before.cells, MC.me.data.c) : unsentChanges(city);
  onServer = { version: city.version, cells: c };
  sent = [];
  const open = unchangedSince(c, changes);
  MC.me = { ...city, data: { c: withChanges(c, open) } };
  if (open.length) mcSaveSoon();
  else settle();
  const twice = findConflicts(c, changes);
  if (twice.length) void choose(city.handle, twice);
}

async function choose(handle: string, changes: Change<MyZezoCell>[]) {
  const isAsked = conflicts.length > 0;
  conflicts = [...conflicts, ...changes];
  storeUnsaved();
  if (isAsked) return;
  const question = 'In your small city, you have built on the same land on another device.';
  const choice = await askWhich(question, undefined, '');
  if (MC.me?.handle !== handle) return;
  const chosen = conflicts;
  conflicts = [];
  if (choice === 'here') {
    setCells(withChanges(MC.me.data.c, chosen), tilesOf(chosen));
    mcSaveSoon();
  } else storeUnsaved();
}

/** Call this when another player signs in. Unsaved changes stay on the device. */
export function clearCity() {
  clearTimeout(timer);
  onServer = undefined;
  sent = [];
  conflicts = [];
  MC.me = null;
  setSavingState('saved');
}

/** Saves the player's city after a short pause. */
export function mcSaveSoon() {
  storeUnsaved();
  setSavingState('soon');
  saveAfter(SAVE_DELAY_MS);
}

/** Saves all changes at once, and throws if that fails. */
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

function unsavedChanges() {
  return MC.me && onServer ? changesBetween(onServer.cells, MC.me.data.c) : [];
}

/** Stores unsaved changes on the device. Returns whether there was room. */
function storeUnsaved() {
  const { me } = MC;
  if (!me) return true;
  const changes = [...unsavedChanges(), ...conflicts];
  const since = sent.map(({ name, cells }) => ({
    save: name,
    changes: [...changesBetween(cells, me.data.c), ...conflicts],
  }));
  return storeUnsent(me.handle, changes.length || since.length ? { changes, since } : undefined);
}

function settle() {
  pause = FIRST_PAUSE;
  storeUnsaved();
  setSavingState('saved');
}

function setSavingState(saving: typeof MC.saving) {
  MC.saving = saving;
  savingChanged();
}

async function sendAll() {
  if (!MC.me) return;
  const { handle } = MC.me;
  // The player has signed out. Their unsaved changes stay on the device.
  const isGone = () => MC.me?.handle !== handle;
  try {
    while (sent.length || unsavedChanges().length) await sendOnce();
  } catch (error) {
    if (isGone()) throw error;
    setSavingState('later');
    const isStored = storeUnsaved();
    if (hasRoom && !isStored) toast(NO_ROOM);
    hasRoom = isStored;
    // Other errors, such as during a restart, are retried.
    if (isRefused(error)) refuse(error);
    else {
      saveAfter(pause);
      pause = Math.min(2 * pause, MAX_PAUSE);
    }
    throw error;
  }
  if (!isGone()) settle();
}

async function sendOnce() {
  const { me } = MC;
  if (!me || !onServer) return;
  const save = sent.at(-1) ?? newSave(me.data.c);
  const args = { p_data: { c: save.cells }, p_version: onServer.version, p_save: save.name };
  try {
    const { milestones, ...counted } = await rpc('empire_mycity_save', args);
    if (MC.me !== me) return;
    onServer = { version: counted.version, cells: save.cells };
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
  storeUnsaved();
  return save;
}

/** Saves while the page closes. A running save arrives first, so this one names the next version. */
function saveOnPageHide() {
  const { me } = MC;
  if (!me || !onServer || !unsavedChanges().length || (running && sent.at(-1)?.cells === me.data.c)) return;
  const save = newSave(me.data.c);
  const p_version = onServer.version + Number(Boolean(running));
  const headers = { apikey: KEY, Authorization: `Bearer ${AUTH?.at}`, 'Content-Type': 'application/json' };
  const body = JSON.stringify({ p_data: { c: save.cells }, p_version, p_save: save.name });
  fetch(`${SB}/rest/v1/rpc/empire_mycity_save`, { method: 'POST', headers, body, keepalive: true }).catch(
    () => {},
  );
}
