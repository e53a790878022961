import type { ClanRow } from '../../../../records/clans/clan.ts';
import type { ClanLogo } from '../../../../records/clans/logo.ts';
import { handle, isX } from '../../../core/player.ts';
import { slot } from '../../../core/slot.ts';

export type Pane = 'mine' | 'rank' | 'find' | 'new';

export type ClanSection = 'battle' | 'ch' | 'mem' | 'wall' | 'badges' | 'set';

export const KNOWN_CLANS = 300;

export const CL = {
  v: 'mine' as Pane,
  /** The best clans, the player's own, those that they have asked to join, and the open one. */
  board: [] as ClanRow[],
  myId: null as number | null,
  myReq: [] as number[],
  cow: null as ClanRow | null,
  /** The open part of the player's own clan, and of others. */
  sub: 'battle' as ClanSection,
  pub: 'battle' as ClanSection,
  /** Part of the form for a new clan. */
  logo: { s: 'shield', t: 'ruby', g: 'bull' } as ClanLogo,
  open: true,
  /** Whether all of this has been loaded, and whether the last attempt has failed. */
  ready: false,
  failed: false,
};

export const clRender = slot(() => {});

/** The player's key in the clans. Only X accounts can be members. */
export function clMe() {
  return isX() ? (handle()?.toLowerCase() ?? null) : null;
}

export function clById(id: number | null) {
  return CL.board.find((clan) => clan.id === id);
}
