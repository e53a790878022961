import { rpc } from '../../../core/backend.ts';
import type { Answer, ArgumentsFor, Name } from '../../../core/procedures.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { cachedAnswer } from '../../../panel/answers.ts';
import { openScreen, showScreen } from '../../../panel/screens.ts';
import { dropPosition } from '../../../panel/scrolling/scroll-position.ts';
import { $ } from '../../../shared/elements.ts';
import { paidFor } from '../../wallet/payments/paid-for.ts';

type StudioTab = 'gallery' | 'create' | 'mine';
export type Sort = 'new' | 'hot';

export const NFTS: { tab: StudioTab; view: number | null; sort: Sort; words: string } = {
  tab: 'gallery',
  view: null,
  sort: 'new',
  words: '',
};

const CACHE_OPTIONS = { follows: ['nft_studio', 'dealings', 'own_works'] };

const galleries = {
  new: cachedAnswer('nft', () => rpc('empire_nft_gallery', { p_sort: 'new' }), CACHE_OPTIONS),
  hot: cachedAnswer('nft', () => rpc('empire_nft_gallery', { p_sort: 'hot' }), CACHE_OPTIONS),
};
/** Search results. The galleries only contain the first works. */
const found = cachedAnswer(
  'nft',
  () => rpc('empire_nft_gallery', { p_sort: NFTS.sort, p_words: NFTS.words }),
  CACHE_OPTIONS,
);
export const holdings = cachedAnswer('nft', () => rpc('empire_nft_mine'), CACHE_OPTIONS);

export function galleryNow() {
  return NFTS.words ? found : galleries[NFTS.sort];
}

export async function updateGallery(change: Partial<Pick<typeof NFTS, 'sort' | 'words'>>) {
  Object.assign(NFTS, change);
  found.set(undefined);
  if (NFTS.words) await found.read();
}

async function read(p_art: number) {
  return { art: await rpc('empire_nft_view', { p_art }) };
}
const works = new Map<number, ReturnType<typeof cachedAnswer<Awaited<ReturnType<typeof read>>>>>();

/** One work with all its editions. `art` is null if the work was hidden or deleted. */
export function workOf(id: number) {
  const cached = works.get(id) ?? cachedAnswer('nft', () => read(id), CACHE_OPTIONS);
  works.set(id, cached);
  return cached;
}

/** Reloads everything after the player has bought, sold or changed something. */
export function studioChanged() {
  // Only drops the other works from the cache, as each reload rebuilds the screen.
  for (const id of works.keys()) if (id !== NFTS.view) works.delete(id);
  const answers = [galleries.new, galleries.hot, galleryNow(), holdings, ...works.values()];
  for (const answer of new Set(answers)) answer.changed();
}

/** Calls a procedure and reloads the Studio, even after a failure. */
export async function studioAct<N extends Name>(
  action: N,
  args: ArgumentsFor<N>,
  success: string | ((answer: Answer<N>) => string),
  button: HTMLButtonElement,
) {
  const answer = await zezoAct(action, args, success, button);
  studioChanged();
  return answer;
}

export function install() {
  paidFor.after('NFT Studio', studioChanged);
}

export function openTab(tab: StudioTab) {
  Object.assign(NFTS, { tab, view: null, words: '' });
  showFrom(0);
}

/** The scroll position of the list that led to the open work. */
let before = 0;

export function openNft(id: number) {
  before = openScreen() === 'nft' ? ($('cpanel')?.scrollTop ?? 0) : 0;
  NFTS.view = id;
  showFrom(0);
}

export function leaveNft() {
  NFTS.view = null;
  showFrom(before);
}

function showFrom(top: number) {
  const panel = $('cpanel');
  if (openScreen() === 'nft') panel?.scrollTo({ top: 0 });
  showScreen('nft');
  if (!top) return;
  queueMicrotask(() => {
    dropPosition();
    panel?.scrollTo({ top });
  });
}
