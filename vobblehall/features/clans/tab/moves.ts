import { curTab, goBackTo, openWithinTab, visit } from '../../../core/page/tabs.ts';
import { CL, clRender, type Pane } from './state.ts';

const LISTS = '#clans';

/** The clan in the address, whose page covers the lists. */
export function openClan() {
  const named = new URLSearchParams(location.hash.replace(/^[^?]*/, '')).get('clan') ?? '';
  return /^\d{1,15}$/.test(named) && curTab === 'clans' ? Number(named) : null;
}

export function clTab(pane: Pane) {
  selectPane(pane);
  clRender();
}

/** Switches to another pane without opening the tab. */
export function selectPane(pane: Pane) {
  CL.v = pane;
  // By the time of the answer, the player may have left the tab.
  if (curTab !== 'clans') return;
  history.replaceState(history.state, '', location.pathname + location.search + LISTS);
  window.scrollTo({ top: 0 });
}

/** Opens a clan's page. The browser's back button returns to where the player was. */
export function clOpen(id: number) {
  if (id === CL.myId) return clTab('mine');
  const address = `${LISTS}?clan=${id}`;
  if (curTab === 'clans') openWithinTab(address);
  else visit(address);
}

export function backToLists() {
  goBackTo(LISTS);
}

/**
 * Invite links have the clan in the query, as link previews can't see the hash. Moves it to the hash, like all others.
 */
export function followInvitation() {
  const params = new URLSearchParams(location.search);
  const id = params.get('clan') ?? '';
  if (!/^\d{1,15}$/.test(id) || !/^(#clans)?$/.test(location.hash)) return;
  params.delete('clan');
  const query = params.size ? `?${params}` : '';
  history.replaceState(history.state, '', `${location.pathname}${query}${LISTS}?clan=${id}`);
}
