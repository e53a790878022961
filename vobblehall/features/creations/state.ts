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
import { questions } from '../../shared/questions.ts';

export type CentreTab = 'make' | 'mine' | 'market';

/** What the page knows of the player's works, and where the Builder Centre was left. */
export const CR = {
  mine: null as OwnWorks | null,
  market: null as WorksMarket | null,
  /** What the player has put on chain this week, and may. */
  quota: null as CreationQuota | null,
  tab: 'make' as CentreTab,
};

/** The window of the Builder Centre: while it is open, `render` draws it anew. */
export const CRW = {
  render: null as (() => void) | null,
  close: null as (() => void) | null,
  /** The screen of the panel for which it has opened by itself, until the player leaves that. */
  auto: '',
};

/** Opens the Builder Centre, on a tab or with one work alone in the market. */
export const openCentre = slot((_tab: CentreTab) => {});
export const showWorkAlone = slot((_id: number) => {});

/** Goes on with a draft as another device has saved it. */
export const showNewest = slot((_draft: CreationRecord) => {});

const askMarket = questions();
const askMine = questions();

/** Reads the player's works and the market's; never fails. */
export async function crLoad() {
  const { isNews } = askMarket();
  const [market] = await Promise.all([rpc('empire_cr_market').catch(() => null), loadOwnWorks()]);
  // What can't be read anew stays in sight.
  if (market && isNews()) CR.market = { ...market, items: market.items.map(withPicture) };
  return CR;
}

/** The player's works alone: the market is as large as the city. */
export async function loadOwnWorks() {
  if (!verified()) return Object.assign(CR, { mine: null, quota: null });
  const { isNews } = askMine();
  const [mine, quota] = await Promise.all([
    rpc('empire_cr_mine').catch(() => null),
    rpc('empire_cr_quota_me').catch(() => null),
  ]);
  // Whoever was signed out meanwhile has none.
  if (!mine || !verified() || !isNews()) return CR;
  CR.mine = { ...mine, drafts: mine.drafts.map(withPicture), owned: mine.owned.map(withPicture) };
  CR.quota = quota;
  return CR;
}

/** Reads them again, also at the press of a button, and shows them where the Builder Centre is open. */
export async function renewCreations(button?: HTMLButtonElement) {
  if (button) button.disabled = true;
  await crLoad();
  CRW.render?.();
}

/** Turns to a tab where the Builder Centre is open; else it opens with that one. */
export function turnTo(tab: CentreTab) {
  CR.tab = tab;
  CRW.render?.();
}

/** Pictures lie where the backend is. */
export function withPicture(work: CreationRecord): CreationRecord {
  return { ...work, thumb: SB + work.thumb };
}
