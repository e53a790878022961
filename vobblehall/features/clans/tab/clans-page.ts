import { marksOf, newsCame } from '../../../core/news/news.ts';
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

/** What others change, who found, join, leave and lead clans. */
const NEWS = ['clan_board', 'clan_tags', 'clan_members_live', 'clan_requests'];
const WALL = 'clan_wall';

let isShown = false;

export function install() {
  clLoad.wrap('clans', (inner) => async () => {
    await inner();
    await readClans();
  });
  clRender.after('clans', show);
  newsCame.after('clans', (names) => {
    if (isShown && NEWS.some((view) => names.has(view))) void readAgain();
    if (isShown && names.has(WALL)) void readWall();
  });
  tab.after('way from the clans', () => {
    isShown &&= curTab === 'clans';
  });
}

/** Reads the clans whenever the player comes to them; among them, only what isn't known yet. */
export function showPage() {
  const isStill = isShown;
  isShown = true;
  // Settings are filled in from what is known, which may be old by now.
  if (!isStill && CL.sub === 'set') CL.sub = 'battle';
  // What isn't followed before it is read could change unnoticed in that moment.
  marksOf(...NEWS, WALL);
  if (!CL.ready) clInit();
  const id = openClan();
  if (CL.ready) clRender();
  if (!isStill || (id !== null && !clById(id))) return readClans(CL.ready ? showAgain : clRender);
}

async function readAgain() {
  if (isBusy(readAgain)) return;
  // Known before the page is built again, so that it doesn't flicker.
  const id = openClan() ?? CL.myId;
  if (id !== null) await membersOf(id).catch(() => {});
  await readClans(showAgain);
}

/** Shows what the player hasn't asked for. Whoever changes their clan meanwhile goes on with that. */
function showAgain() {
  const isChanging = $('clans')?.querySelector('.clsettings[data-begun]');
  if (!isChanging && !isBusy(showAgain)) clRender();
}

/** Whoever writes there or presses a button is left in peace until they have finished. */
function isBusy(again: () => unknown) {
  const page = $('clans');
  const field = document.activeElement;
  const isWriting = page?.contains(field) && field?.matches('input, textarea, select, form :focus-visible');
  // From the field, the keyboard leads to its button.
  if (isWriting) field?.addEventListener('blur', () => setTimeout(again), { once: true });
  return isWriting || isUnderFinger(page, again);
}

let isWired = false;

function clInit() {
  if (isWired) return;
  isWired = true;
  for (const button of buttons()) button.onclick = () => clTab(button.value as Pane);
  const again = $<HTMLButtonElement>('clagain');
  if (again) again.onclick = () => clLoad();
  installSearch();
  installFounding();
}

function buttons() {
  return document.querySelectorAll<HTMLButtonElement>('#cltabs button');
}

function show() {
  const id = openClan();
  if (id !== null && id === CL.myId) return clTab('mine');
  // Another clan lies over the list that it was found in.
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
