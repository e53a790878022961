import type { DeskAccount, DeskTrade } from '../../../../records/trading/desk.ts';
import type { AllTime, DeskStats, PriceCall, TraderAccount } from '../../../../records/trading/trader.ts';
import { get } from '../../../core/backend.ts';
import { accountOf, nameParameter } from '../desk/account.ts';

export interface TraderProfile {
  handle: string;
  /** Undefined for guests and AI traders. */
  account: TraderAccount | undefined;
  board: AllTime;
  desk: DeskAccount | null;
  stats: DeskStats | undefined;
  clan: { clan_id: number; tag: string } | undefined;
  /** Codes. */
  badges: Set<string>;
  /** Newest first. */
  fills: DeskTrade[];
  calls: PriceCall[];
}

const nothing: AllTime = { points: 0, weeks: 0, picks: 0, correct: 0, wins: 0, medals: 0 };

export async function readAccount(handle: string) {
  const [account] = await get<TraderAccount[]>(`profiles?select=*&handle_key=eq.${nameParameter(handle)}`);
  return account;
}

/** Loads everything about a trader. Names are compared in lower case. */
export async function readTrader(handle: string): Promise<TraderProfile> {
  const key = nameParameter(handle);
  const rows = <Row>(view: string, more = '') => get<Row[]>(`${view}?select=*&handle_key=eq.${key}${more}`);
  const codes = (view: string) => rows<{ code: string }>(view);
  const none = () => [];
  const [account, boards, desk, calls, fills, clans, stats, ...badges] = await Promise.all([
    readAccount(handle),
    rows<AllTime>('vobble_alltime_board'),
    accountOf(handle),
    rows<PriceCall>('brainstorm_feed', '&order=created_at.desc&limit=4'),
    rows<DeskTrade>('desk_fills', '&order=id.desc&limit=5'),
    rows<{ clan_id: number; tag: string }>('clan_tags').catch(none),
    rows<DeskStats>('desk_stats').catch(none),
    codes('korl_badges'),
    codes('korl_badges_v6').catch(none),
    codes('korl_badges_v8').catch(none),
  ]);
  return {
    account,
    desk,
    calls,
    fills,
    // The player's own spelling of the name.
    handle: account?.handle ?? desk?.handle ?? handle,
    board: boards[0] ?? nothing,
    stats: stats[0],
    clan: clans[0],
    badges: new Set(badges.flat().map(({ code }) => code)),
  };
}
