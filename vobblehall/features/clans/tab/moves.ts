import { curTab, goBackTo, goOn, visit } from '../../../core/page/tabs.ts';
import { CL, clRender, type Pane } from './state.ts';

const LISTS = '#clans';

/** The clan that the address names, whose page lies over the lists. */
export function openClan() {
  const named = new URLSearchParams(location.hash.replace(/^[^?]*/, '')).get('clan') ?? '';
  return /^\d{1,15}$/.test(named) && curTab === 'clans' ? Number(named) : null;
}

export function clTab(pane: Pane) {
  turnTo(pane);
  clRender();
}

/** Chooses what is shown next, for whoever has something to read first. */
export function turnTo(pane: Pane) {
  CL.v = pane;
  // Who has joined or left may be elsewhere by the time that the answer comes.
  if (curTab !== 'clans') return;
  history.replaceState(history.state, '', location.pathname + location.search + LISTS);
  window.scrollTo({ top: 0 });
}

/** Opens a clan's page. The browser's way back leads to where the player came from. */
export function clOpen(id: number) {
  if (id === CL.myId) return clTab('mine');
  const address = `${LISTS}?clan=${id}`;
  if (curTab === 'clans') goOn(address);
  else visit(address);
}

export function backToLists() {
  goBackTo(LISTS);
}

/**
 * Invite links name their clan before the "#", for whoever reads them without a page. From here on the address reads
 * like that of every other clan.
 */
export function followInvitation() {
  const asked = new URLSearchParams(location.search);
  const id = asked.get('clan') ?? '';
  if (!/^\d{1,15}$/.test(id) || !/^(#clans)?$/.test(location.hash)) return;
  asked.delete('clan');
  const others = asked.size ? `?${asked}` : '';
  history.replaceState(history.state, '', `${location.pathname}${others}${LISTS}?clan=${id}`);
}
