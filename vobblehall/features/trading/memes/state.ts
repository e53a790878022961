import type { Meme, MemeShares, MemeTrade } from '../../../../records/trading/memes.ts';
import { get } from '../../../core/backend.ts';
import { handle } from '../../../core/player.ts';
import { slot } from '../../../core/slot.ts';
import { withOwnRows } from '../../../core/with-own.ts';
import { requestOrder } from '../../../shared/request-order.ts';
import { nameParameter, readDesk } from '../desk/account.ts';

export type Sort = 'hot' | 'gain' | 'top' | 'new';

export const PAGE_SIZE = 24;

export const MX = {
  list: [] as Meme[],
  sort: 'hot' as Sort,
  /** The id of the selected meme, which links can contain. */
  sel: new URLSearchParams(location.search).get('m'),
  act: 'buy' as 'buy' | 'sell',
  bags: [] as MemeShares[],
  feed: [] as MemeTrade[],
  votes: new Set<number>(),
  side: 'bags' as 'bags' | 'floor',
  show: PAGE_SIZE,
  /** The time of the last load. Before the first one, the list only seems to be empty. */
  loaded: 0,
  /** Prevents redrawing the ticket, which would allow the player to send the order twice. */
  isSending: false,
};

export const showMarket = slot(() => {});

const newRequest = requestOrder();

/** Reloads everything. Throws if a part fails. */
export async function readMarket() {
  const { isLatest } = newRequest();
  const name = handle();
  // Another player may have signed in meanwhile, or a newer request may have been sent.
  const isOver = () => name !== handle() || !isLatest();
  const market = await read(name).catch((failure) => {
    if (!isOver()) throw failure;
  });
  if (market && !isOver()) Object.assign(MX, market, { loaded: Date.now() });
}

async function read(name: ReturnType<typeof handle>) {
  const byName = `handle_key=eq.${nameParameter(name ?? '')}`;
  const [liked, newest, bags, feed, votes] = await Promise.all([
    get<Meme[]>('mx_market?select=*&order=likes.desc,meme_id.desc&limit=300'),
    get<Meme[]>('mx_market?select=*&order=created_at.desc,meme_id.desc&limit=200'),
    name ? get<MemeShares[]>(`mx_holdings?select=*&${byName}&order=value.desc`) : [],
    get<MemeTrade[]>('mx_feed?select=*&limit=20'),
    name ? get<{ meme_id: number }[]>(`mx_votes?select=meme_id&${byName}`) : [],
    readDesk(),
  ]);
  // A link may have selected any meme.
  const chosen = /^\d{1,9}$/.test(MX.sel ?? '') ? [Number(MX.sel)] : [];
  const own = [...bags.map(({ meme_id }) => meme_id), ...chosen];
  const popular = new Map([...newest, ...liked].map((meme) => [meme.meme_id, meme]));
  const list = await withOwnRows('mx_market', 'meme_id', [...popular.values()], own);
  return { list, bags, feed, votes: new Set(votes.map(({ meme_id }) => meme_id)) };
}

export function chosenMeme() {
  return MX.list.find(({ meme_id }) => String(meme_id) === MX.sel);
}

export function mxBag({ meme_id }: Pick<Meme, 'meme_id'>) {
  return MX.bags.find((bag) => bag.meme_id === meme_id);
}
