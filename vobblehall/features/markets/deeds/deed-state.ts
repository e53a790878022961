import type { DeedKind, DeedOffer, DeedRow, Deeds } from '../../../../records/wallet/deeds.ts';
import { homeAt, VO, vLot } from '../../../../records/worlds/village/layout.ts';
import { rpc } from '../../../core/backend.ts';
import { versionsOf } from '../../../core/news/news.ts';
import { P } from '../../../core/page/prices.ts';
import { readOf } from '../../../core/wallet/contracts.ts';
import { ZEZO } from '../../../map/state.ts';
import { shortAddress } from '../../../shared/format.ts';
import { requestOrder } from '../../../shared/request-order.ts';
import { korlWei } from '../../../shared/wei.ts';

/** A building that belongs to the holder of its token, or the plot that is reserved for it. */
export interface DeedLot {
  id: string;
  kind: number;
  world: number;
  x: number;
  y: number;
  minted: boolean;
  owner: string;
  handle: string;
  /** The holder's price in wei and in $KORL. Null if it isn't for sale. */
  listWei: bigint | null;
  list: number | null;
}

export const VILLAGE = 2;
const MAX_AGE_MS = 60_000;
/** Used while the server reports no change of the deeds. It doesn't report when a reserved plot is taken. */
const UNCHANGED_MAX_AGE_MS = 600_000;
const PRICE_MAX_AGE_MS = 120_000;

/** The last answer. `by` has the lots by "world:x:y". */
export const DEED = {
  at: 0,
  mark: undefined as string | undefined,
  d: null as Deeds | null,
  by: new Map<string, DeedLot>(),
  kind: new Map<number, DeedKind>(),
  busy: null as Promise<Deeds | null> | null,
  avax: new Map<number, { t: number; v: bigint }>(),
};

const newRequest = requestOrder();

/** Reads the deeds, at most once a minute unless forced. If a newer call overtakes this one, returns its answer. */
export function dLoad(force = false): Promise<Deeds | null> {
  if (!force && DEED.busy) return DEED.busy;
  const mark = versionsOf('deeds');
  const isUnchanged = mark && mark === DEED.mark;
  if (!force && Date.now() - DEED.at < (isUnchanged ? UNCHANGED_MAX_AGE_MS : MAX_AGE_MS))
    return Promise.resolve(DEED.d);
  const { isLatest } = newRequest();
  DEED.at = Date.now();
  const reading = rpc('empire_deeds')
    .then(
      (deeds) => {
        if (!isLatest()) return;
        storeDeeds(deeds);
        DEED.mark = mark;
      },
      () => {},
    )
    .then(() => {
      if (!isLatest()) return DEED.busy ?? DEED.d;
      DEED.busy = null;
      return DEED.d;
    });
  DEED.busy = reading;
  return reading;
}

/** Makes the next call reload the deeds, as another player or wallet owns others. */
export function forgetWallet() {
  newRequest();
  Object.assign(DEED, { at: 0, busy: null, d: DEED.d && { ...DEED.d, me: '' } });
}

function storeDeeds(deeds: Deeds) {
  DEED.d = deeds;
  DEED.kind = new Map(deeds.kinds.map((kind) => [kind.id, kind]));
  DEED.by = new Map(deeds.lots.map(lotOf).map((lot) => [`${lot.world}:${lot.x}:${lot.y}`, lot]));
}

function lotOf([token, kind, world, x, y, minted, owner, handle, price]: DeedRow): DeedLot {
  const listWei = price ? BigInt(price.split('.')[0] ?? 0) : null;
  const list = listWei === null ? null : korlOf(listWei);
  const position = world === VILLAGE ? houseOf(vLot(x)) : { x, y };
  return { id: String(token), kind, world, ...position, minted, owner, handle, listWei, list };
}

/** The deed of a Village home is shown where the house stands. */
function houseOf({ hu, hv } = { hu: 0, hv: 0 }) {
  return { x: VO + hu, y: VO + hv };
}

/** Converts wei to $KORL, to three decimals. */
export function korlOf(wei: bigint) {
  return Number(wei / 10n ** 15n) / 1000;
}

export function dAt(world: number, x: number, y: number) {
  return DEED.by.get(`${world}:${x}:${y}`) ?? null;
}

/** Returns the deed of the selected plot, or of the Village home that the plot belongs to. */
export function selectedDeed() {
  const { sel, world } = ZEZO;
  const home = sel && world === VILLAGE && homeAt(sel.x - VO, sel.y - VO);
  const position = home ? houseOf(home) : sel;
  return position && dAt(world, position.x, position.y);
}

export function myWallet() {
  return (DEED.d?.me || ZEZO.me?.wallet || '').toLowerCase();
}

export function dMine({ owner }: DeedLot) {
  return Boolean(owner) && owner === myWallet();
}

export function dOwner({ handle, owner }: DeedLot) {
  return handle || (owner && shortAddress(owner));
}

/** Returns the value in dollars as a suffix, or an empty string if the price isn't known. */
export function dUsd(korl: number) {
  const dollars = korl * Number(P.get('KORL')?.price);
  if (!(dollars > 0)) return '';
  const digits = dollars >= 100 ? 0 : 2;
  const fraction = { minimumFractionDigits: digits, maximumFractionDigits: digits };
  return ` ≈ $${dollars.toLocaleString('en-US', fraction)}`;
}

/** Converts $KORL to wei, without decimals. */
export function dWei(korl: number) {
  return korlWei(Math.floor(korl));
}

/** Returns the AVAX price of a new deed in wei. 0 if none is for sale, or if the chain doesn't answer. */
export function dAvax(kind: number) {
  return askAvax(kind).catch(() => 0n);
}

/** Like `dAvax`, but throws if the chain doesn't answer. */
export async function askAvax(kind: number) {
  const cached = DEED.avax.get(kind);
  if (cached && Date.now() - cached.t < PRICE_MAX_AGE_MS) return cached.v;
  const contract = DEED.d?.contract;
  if (!contract) return 0n;
  const [, , , , price] = await readOf(contract, 'deeds', 'kinds', kind);
  DEED.avax.set(kind, { t: Date.now(), v: price });
  return price;
}

/** Formats wei as AVAX, cut off after four decimals. */
export function avaxText(wei: bigint) {
  return `${Number(wei / 10n ** 14n) / 10_000} AVAX`;
}

export const offersOf = new Map<string, DeedOffer[]>();

export async function readOffers(id: string) {
  const offers = await rpc('empire_deed_offers_of', { p_token: Number(id) });
  offersOf.set(id, offers);
  return offers;
}

export function worldName(world: number) {
  return ['Diamond District', 'Zare Vurez', 'The Village'][world] ?? '';
}
