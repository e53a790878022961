import { rpc } from '../../../core/backend.ts';
import type { Answer, Given, Name } from '../../../core/procedures.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { answerFor } from '../../../panel/answers.ts';
import { openScreen, showScreen } from '../../../panel/screens.ts';
import { leavePlace } from '../../../panel/scrolling/keep-place.ts';
import { $ } from '../../../shared/elements.ts';
import { paidFor } from '../../wallet/payments/paid-for.ts';

export type StudioTab = 'gallery' | 'create' | 'mine';
export type Sort = 'new' | 'hot';

/** What the Studio shows. */
export const NFTS: { tab: StudioTab; view: number | null; sort: Sort; words: string } = {
  tab: 'gallery',
  view: null,
  sort: 'new',
  words: '',
};

const keeping = { follows: ['nft_studio', 'dealings', 'own_works'] };

const galleries = {
  new: answerFor('nft', () => rpc('empire_nft_gallery', { p_sort: 'new' }), keeping),
  hot: answerFor('nft', () => rpc('empire_nft_gallery', { p_sort: 'hot' }), keeping),
};
/** What the player looks for: the galleries tell only of the first works. */
const found = answerFor(
  'nft',
  () => rpc('empire_nft_gallery', { p_sort: NFTS.sort, p_words: NFTS.words }),
  keeping,
);
export const holdings = answerFor('nft', () => rpc('empire_nft_mine'), keeping);

export function galleryNow() {
  return NFTS.words ? found : galleries[NFTS.sort];
}

/** Shows the gallery in another order, or only what is called so. */
export async function lookFor(wish: Partial<Pick<typeof NFTS, 'sort' | 'words'>>) {
  Object.assign(NFTS, wish);
  found.keep(undefined);
  if (NFTS.words) await found.read();
}

async function read(p_art: number) {
  return { art: await rpc('empire_nft_view', { p_art }) };
}
const works = new Map<number, ReturnType<typeof answerFor<Awaited<ReturnType<typeof read>>>>>();

/** One work with all its editions; nothing where it was hidden or thrown away. */
export function workOf(id: number) {
  const known = works.get(id) ?? answerFor('nft', () => read(id), keeping);
  works.set(id, known);
  return known;
}

/** The player has sold, bought or changed something: all of it is read again. */
export function studioChanged() {
  // The screen is built again for each. Works that aren't open are asked for when they are.
  for (const id of works.keys()) if (id !== NFTS.view) works.delete(id);
  const answers = [galleries.new, galleries.hot, galleryNow(), holdings, ...works.values()];
  for (const answer of new Set(answers)) answer.changed();
}

/** Does something in the Studio. Whatever came of it, all is read again. */
export async function studioAct<N extends Name>(
  action: N,
  args: Given<N>,
  said: string | ((answer: Answer<N>) => string),
  button: HTMLButtonElement,
) {
  const answer = await zezoAct(action, args, said, button);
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

/** Where the player was in the list that has led to a work. */
let before = 0;

/** Shows one work, from wherever the player has seen it. */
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
    leavePlace();
    panel?.scrollTo({ top });
  });
}
