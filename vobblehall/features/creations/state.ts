import type {
  CreationQuota,
  CreationRecord,
  OwnWorks,
  WorksMarket,
} from '../../../records/creations/creation.ts';
import { rpc } from '../../core/backend.ts';
import { verified } from '../../core/player.ts';
import { slot } from '../../core/slot.ts';
import { SB } from '../../shared/address.ts';
import { requestOrder } from '../../shared/request-order.ts';

export type CentreTab = 'make' | 'mine' | 'market';

/** The works that the page has loaded, and the last tab of the Builder Centre. */
export const CR = {
  mine: null as OwnWorks | null,
  market: null as WorksMarket | null,
  /** The number of works that the player has put on chain this week, and their limit. */
  quota: null as CreationQuota | null,
  tab: 'make' as CentreTab,
};

/** The open window of the Builder Centre. Both functions are null while it is closed. */
export const CRW = {
  render: null as (() => void) | null,
  close: null as (() => void) | null,
  /** The panel's screen that has opened the window by itself, until the player leaves that screen. */
  auto: '',
};

/** Opens the Builder Centre on a tab, or with a single work in the market. */
export const openCentre = slot((_tab: CentreTab) => {});
export const showWorkAlone = slot((_id: number) => {});

/** Reopens a draft that another device has saved. */
export const showNewest = slot((_draft: CreationRecord) => {});

const newMarketRequest = requestOrder();
const newOwnRequest = requestOrder();

/** Loads the player's works and the market. Never rejects. */
export async function crLoad() {
  const { isNewest: isNews } = newMarketRequest();
  const [market] = await Promise.all([rpc('empire_cr_market').catch(() => null), loadOwnWorks()]);
  // Keeps what was loaded before if the market can't be reached.
  if (market && isNews()) CR.market = { ...market, items: market.items.map(withPicture) };
  return CR;
}

/** Loads only the player's works, as the market may be large. */
export async function loadOwnWorks() {
  if (!verified()) return Object.assign(CR, { mine: null, quota: null });
  const { isNewest } = newOwnRequest();
  const [own, quota] = await Promise.all([
    rpc('empire_cr_mine').catch(() => null),
    rpc('empire_cr_quota_me').catch(() => null),
  ]);
  // The player may have signed out in the meantime.
  if (!own || !verified() || !isNewest()) return CR;
  CR.mine = { ...own, drafts: own.drafts.map(withPicture), owned: own.owned.map(withPicture) };
  CR.quota = quota;
  return CR;
}

/** Reloads all works, and shows them if the Builder Centre is open. */
export async function reloadCreations(button?: HTMLButtonElement) {
  if (button) button.disabled = true;
  await crLoad();
  CRW.render?.();
}

/** Switches to a tab. If the Builder Centre is closed, it opens with this tab next time. */
export function switchTab(tab: CentreTab) {
  CR.tab = tab;
  CRW.render?.();
}

/** Pictures are served by the backend. */
export function withPicture(work: CreationRecord): CreationRecord {
  return { ...work, thumb: SB + work.thumb };
}
