import type { CreationRecord } from '../../../../records/creations/creation.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { showFailure, v3Btn } from '../../../panel/kit.ts';
import { ask } from '../../../shared/ask.ts';
import { lss } from '../../../shared/device.ts';
import { el } from '../../../shared/elements.ts';
import type { Maker, UnsavedWork } from '../kit/maker.ts';
import { allUnsaved, makeLatest, type Unsaved } from '../kit/unsaved.ts';
import { MAKERS } from '../makers/makers.ts';
import { putOnChain } from '../market/selling.ts';
import { CR, CRW, reloadCreations, switchTab } from '../state.ts';
import { type CardAction, crCard } from './card.ts';
import { heading } from './heading.ts';
import { makerOf } from './names.ts';
import { continueDraft, startWork } from './opening.ts';
import { askForWallet, ownedWorks } from './owned.ts';

export function ownWorks(body: HTMLElement) {
  const { mine } = CR;
  if (mine?.contract && !mine.wallet) askForWallet(body);
  showUnsavedWorks(body, mine?.drafts);
  if (!mine) return showFailure(body, 'Your creations could not be read.', reloadCreations);
  body.append(heading('Drafts', 'Only you can see these. Edit them as often as you like.'));
  showDrafts(body, mine.drafts);
  if (mine.contract) ownedWorks(body);
}

function showDrafts(body: HTMLElement, drafts: CreationRecord[]) {
  if (!drafts.length) return showEmpty(body);
  const cards = el('div', 'works');
  cards.append(...drafts.map((draft) => crCard(draft, draftActions(draft))));
  body.append(cards);
}

function showEmpty(body: HTMLElement) {
  body.append(el('p', 'cnone', 'No drafts yet. Go to Make.'));
  v3Btn(body, '✏️ Make something', () => switchTab('make'));
}

function draftActions(draft: CreationRecord): CardAction[] {
  const maker = makerOf(draft);
  const mint = { text: '⛓️ Put onchain', press: (button: HTMLButtonElement) => putOnChain(draft, button) };
  const edit = maker && { text: '✏️ Edit', isQuiet: true, press: () => continueDraft(maker, draft) };
  const uses = (maker?.draftUses ?? []).filter(({ fits }) => !fits || fits(draft));
  const others = uses.map(({ text, title = text, press }) => {
    return { text, title, isQuiet: true, press: (button: HTMLButtonElement) => press(draft, button) };
  });
  const remove = { text: '🗑', title: 'Delete', isQuiet: true, press: () => discard(draft) };
  return [...(edit ? [edit] : []), ...(CR.mine?.contract ? [mint] : []), ...others, remove];
}

async function discard({ id, entered, listed }: CreationRecord) {
  const losses = [
    ...(entered ? ['It leaves the build contest, and its votes go back to the voters.'] : []),
    ...(listed ? ['Its shares are no longer sold, and whoever has some is paid out.'] : []),
  ];
  const text = losses.join('\n');
  if (!(await ask({ title: 'Delete this draft?', text, yes: 'Delete', no: 'Keep it' }))) return;
  await zezoAct('empire_cr_delete', { p_id: id }, 'Deleted');
  await reloadCreations();
}

/**
 * Shows unsaved new works, the latest first. Also shows changes to drafts that were deleted since: saving them restores
 * the draft.
 */
function showUnsavedWorks(body: HTMLElement, drafts?: CreationRecord[]) {
  const isAlone = ({ draft }: Unsaved) =>
    draft === null || (drafts && !drafts.some(({ id }) => id === draft));
  const unsaved = allUnsaved().filter(isAlone);
  const left = MAKERS.flatMap((maker) => [
    ...unsaved
      .filter((work) => work.maker === maker.key)
      .map((work) => ({
        ...work,
        icon: maker.icon,
        title: work.name || maker.title,
        resume: unsavedOpener(maker, work),
      })),
    ...(maker.left?.() ?? []).map((work) => ({ ...work, icon: maker.icon })),
  ]);
  for (const work of left.sort((one, other) => (other.at ?? 0) - (one.at ?? 0))) showUnsaved(body, work);
}

function unsavedOpener(maker: Maker, work: ReturnType<typeof allUnsaved>[number]) {
  return () => {
    makeLatest(work);
    return work.draft === null ? startWork(maker) : continueDraft(maker, { id: work.draft });
  };
}

function showUnsaved(body: HTMLElement, { icon, key, title, resume }: UnsavedWork & Pick<Maker, 'icon'>) {
  const row = el('div', 'cbox wkleft');
  const words = el('div');
  words.append(el('b', null, title), el('small', null, 'Not saved yet. It is on this device.'));
  row.append(el('span', 'qi', icon), words);
  v3Btn(row, 'Go on', resume);
  const drop = async () => {
    if (!(await ask({ title: 'Throw this away?', yes: 'Throw away', no: 'Keep it' }))) return;
    lss(key, null);
    CRW.render?.();
  };
  v3Btn(row, '🗑', drop, 'ghost').ariaLabel = 'Throw away';
  body.append(row);
}
