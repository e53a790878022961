import { versionsOf, viewsChanged } from '../../../core/news/news.ts';
import { clLoad } from '../../../core/page/page-calls.ts';
import { curTab, tab } from '../../../core/page/tabs.ts';
import { isUnderFinger } from '../../../panel/press-guard.ts';
import { $ } from '../../../shared/elements.ts';
import { clDetail } from './detail.ts';
import { clFindUi, installSearch } from './finding.ts';
import { clNewUi, installFounding } from './founding.ts';
import { clTab, openClan } from './moves.ts';
import { clMineUi } from './my-clan.ts';
import { readWall } from './parts/wall.ts';
import { clRankUi } from './rankings.ts';
import { membersOf, readClans } from './reading.ts';
import { CL, clById, clRender, type Pane } from './state.ts';
import { clStrip } from './strip.ts';

const panes: Record<Pane, () => void> = { mine: clMineUi, rank: clRankUi, find: clFindUi, new: clNewUi };

/** Views that change when players found, join, leave or lead clans. */
const FOLLOWED_VIEWS = ['clan_board', 'clan_tags', 'clan_members_live', 'clan_requests'];
const WALL = 'clan_wall';

let isShown = false;

export function install() {
  clLoad.wrap('clans', (inner) => async () => {
    await inner();
    await readClans();
  });
  clRender.after('clans', show);
  viewsChanged.after('clans', (names) => {
    if (isShown && FOLLOWED_VIEWS.some((view) => names.has(view))) void reload();
    if (isShown && names.has(WALL)) void readWall();
  });
  tab.after('way from the clans', () => {
    isShown &&= curTab === 'clans';
  });
}

/** Reloads the clans when the player opens the tab. Inside the tab, only loads missing ones. */
export function showPage() {
  const wasShown = isShown;
  isShown = true;
  // The settings form is filled with cached data, which may be stale.
  if (!wasShown && CL.sub === 'set') CL.sub = 'battle';
  // Follow the views before reading them, or a change in between would be missed.
  versionsOf(...FOLLOWED_VIEWS, WALL);
  if (!CL.ready) clInit();
  const id = openClan();
  if (CL.ready) clRender();
  if (!wasShown || (id !== null && !clById(id))) return readClans(CL.ready ? showUnlessEditing : clRender);
}

async function reload() {
  if (isBusy(reload)) return;
  // Fills the cache before the page is rebuilt, to avoid flickering.
  const id = openClan() ?? CL.myId;
  if (id !== null) await membersOf(id).catch(() => {});
  await readClans(showUnlessEditing);
}

/** Shows new data, unless the player is editing the clan's settings. */
function showUnlessEditing() {
  const isChanging = $('clans')?.querySelector('.clsettings[data-begun]');
  if (!isChanging && !isBusy(showUnlessEditing)) clRender();
}

/** Whether the player is typing or pressing a button. Calls `retry` when they have finished. */
function isBusy(retry: () => unknown) {
  const page = $('clans');
  const field = document.activeElement;
  const isWriting = page?.contains(field) && field?.matches('input, textarea, select, form :focus-visible');
  // Waits, as the focus may move from the field to its button.
  if (isWriting) field?.addEventListener('blur', () => setTimeout(retry), { once: true });
  return isWriting || isUnderFinger(page, retry);
}

let isWired = false;

function clInit() {
  if (isWired) return;
  isWired = true;
  for (const button of buttons()) button.onclick = () => clTab(button.value as Pane);
  const retry = $<HTMLButtonElement>('clagain');
  if (retry) retry.onclick = () => clLoad();
  installSearch();
  installFounding();
}

function buttons() {
  return document.querySelectorAll<HTMLButtonElement>('#cltabs button');
}

function show() {
  const id = openClan();
  if (id !== null && id === CL.myId) return clTab('mine');
  // Other clans open above the list.
  if (id !== null && CL.v === 'mine') CL.v = 'rank';
  const failure = $('clfail');
  if (failure) failure.hidden = !CL.failed;
  for (const button of buttons()) {
    const isOn = button.value === CL.v;
    button.classList.toggle('on', isOn);
    button.ariaPressed = String(isOn);
  }
  const page = $('clview');
  if (!page) return;
  page.hidden = id === null;
  page.replaceChildren();
  for (const pane of document.querySelectorAll<HTMLElement>('#clans > [data-pane]'))
    pane.hidden = id !== null || pane.dataset.pane !== CL.v;
  if (!CL.ready) return;
  clStrip();
  if (id === null) panes[CL.v]();
  else clDetail(page, id, false);
}
