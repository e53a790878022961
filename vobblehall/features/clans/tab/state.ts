import type { ClanRow } from '../../../../records/clans/clan.ts';
import type { ClanLogo } from '../../../../records/clans/logo.ts';
import { handle, isX } from '../../../core/player.ts';
import { slot } from '../../../core/slot.ts';

export type Pane = 'mine' | 'rank' | 'find' | 'new';

/** The parts of a clan's own page. */
export type Part = 'battle' | 'ch' | 'mem' | 'wall' | 'badges' | 'set';

export const KNOWN_CLANS = 300;

/** What the clans' tab knows, and what the player has chosen there. */
export const CL = {
  v: 'mine' as Pane,
  /** The best clans, with those that the player is in, asks to join or looks at. */
  board: [] as ClanRow[],
  myId: null as number | null,
  /** Clans that the player has asked to join. */
  myReq: [] as number[],
  /** The Clan of the Week. */
  cow: null as ClanRow | null,
  /** The part that is open in the player's own clan, and in others. */
  sub: 'battle' as Part,
  pub: 'battle' as Part,
  /** What the form for a new clan holds beside its fields. */
  logo: { s: 'shield', t: 'ruby', g: 'bull' } as ClanLogo,
  open: true,
  /** All of this has been read; the last try has failed. */
  ready: false,
  failed: false,
};

/** Shows what is known, as the player has chosen. */
export const clRender = slot(() => {});

/** The player as the clans know them: only accounts on X can be members. */
export function clMe() {
  return isX() ? (handle()?.toLowerCase() ?? null) : null;
}

export function clById(id: number | null) {
  return CL.board.find((clan) => clan.id === id);
}
