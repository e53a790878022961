import {
  type CreationData,
  type CreationRecord,
  MAX_ABOUT_LENGTH,
  NAME,
  type WorkKind,
} from '../../../../records/creations/creation.ts';
import { truncate } from '../../../../records/text.ts';
import { textOf } from '../../../core/errors.ts';
import { zezoT } from '../../../core/language/language.ts';
import { toast } from '../../../core/message.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { ask, askChoice, askText } from '../../../shared/ask.ts';
import { CR, CRW, loadOwnWorks, switchTab } from '../state.ts';
import { crPack, type Size } from './packing.ts';
import type { MakerWindow } from './window.ts';

/** A data URL, a canvas to pack, or a function that draws the picture with the work's name. */
type Picture = HTMLCanvasElement | string | ((name: string) => HTMLCanvasElement);

export interface Work {
  kind: WorkKind;
  /** May depend on the size of the packed picture. */
  data: CreationData | ((packed: Size) => CreationData);
  picture: Picture;
  /** The longest side of the packed picture, in pixels. */
  longest?: number;
  about?: string | null;
  /** Identifies the editing session, so that another save updates the same draft. */
  sitting?: string;
  /** The name of a new work. Without it, asks with this question and the suggested answer. */
  name?: string;
  ask?: string;
  proposed?: string;
}

export type Draft = Pick<CreationRecord, 'id' | 'name' | 'version'>;

/**
 * Saves a work in My creations, as a new draft or over an existing one. Returns the draft, or null if it wasn't saved.
 * Calls `onSaved` before the works are reloaded.
 */
export async function saveWork(
  draft: Draft | null,
  work: Work,
  button: HTMLButtonElement | null,
  onSaved?: (draft: Draft) => unknown,
) {
  const words = { name: draft?.name.trim() || work.name || (await askName(work)), about: work.about || null };
  if (!words.name) return null;
  const request = requestFor(draft, work, words);
  if (!request) return null;
  const success = (now: Pick<Draft, 'id' | 'version'>) => {
    switchTab('mine');
    onSaved?.({ ...now, name: String(words.name) });
    return `${SAVED_ICONS.get(request.p_data.cat ?? '') ?? '💾'} Saved in My creations`;
  };
  let place = draft;
  const saved = await zezoAct('empire_cr_save', request, success, button, async (refusal) => {
    // The draft was saved or minted elsewhere, such as in another tab.
    const isOnChain = textOf(refusal) === 'on_chain';
    const choice = textOf(refusal) === 'work_changed' ? await askChoice(CONFLICT_QUESTION, CHOICES) : null;
    if (isOnChain || choice === 'new') place = null;
    else if (choice && place) place = { id: place.id, name: place.name };
    const isMended = choice ?? (isOnChain ? await ask(AS_NEW) : await changeWords(refusal, words));
    return isMended ? requestFor(place, work, words) : null;
  });
  if (button) button.disabled = false;
  if (!saved) return null;
  const before = CR.mine;
  await loadOwnWorks();
  // The works couldn't be reloaded. The old list would look as if this one was lost.
  if (CR.mine === before) CR.mine = null;
  CRW.render?.();
  return { ...saved, name: words.name };
}

/** Icons of the message for works that have one of their own. */
const SAVED_ICONS = new Map([
  ...['object', 'art3d', 'building'].map((cat) => [cat, '🧊'] as const),
  ...['photo', 'meme', 'card'].map((cat) => [cat, '🖼️'] as const),
]);

const AS_NEW = {
  title: 'This is onchain already and can no longer change.',
  text: 'Do you want to save it as a new draft?',
  yes: 'Save',
  no: 'Not now',
};

const CONFLICT_QUESTION = { title: 'This was saved on another device or page meanwhile.', no: 'Not now' };
const CHOICES: { value: 'over' | 'new'; title: string }[] = [
  { value: 'over', title: 'Save this in its place' },
  { value: 'new', title: 'Save this as a new draft' },
];

interface Words {
  name: string | null;
  about: string | null;
}

function requestFor(draft: Draft | null, work: Work, { name, about }: Words) {
  const drawn = typeof work.picture === 'function' ? work.picture(String(name)) : work.picture;
  let size: Size = { width: 0, height: 0 };
  const keepSize = (packed: Size) => {
    size = packed;
  };
  const picture = typeof drawn === 'string' ? drawn : crPack(drawn, work.longest, keepSize);
  if (!picture) {
    const { cat } = typeof work.data === 'function' ? work.data(size) : work.data;
    toast(TOO_DETAILED.get(cat ?? '') ?? 'This is too detailed to save. Try a smaller or simpler picture.');
    return null;
  }
  const data = typeof work.data === 'function' ? work.data(size) : work.data;
  return {
    p_id: draft?.id ?? null,
    p_version: draft?.version ?? null,
    p_sitting: work.sitting ?? null,
    p_kind: work.kind,
    p_name: String(name),
    p_about: about,
    // Renders also store their description, which has to change if it was refused.
    p_data: 'desc' in data && (work.about || null) !== about ? { ...data, desc: about ?? '' } : data,
    p_thumb: picture,
  };
}

const MODEL = 'This model is too detailed to save.';
const PICTURE = 'This picture is too detailed to save. Try fewer details.';
/** Error messages for works whose pictures are too large, by kind. */
const TOO_DETAILED = new Map([
  ['object', MODEL],
  ['art3d', MODEL],
  ['building', `${MODEL} Remove some blocks or use the 2×2 size.`],
  ['photo', PICTURE],
  ['meme', PICTURE],
  ['card', PICTURE],
]);

const NO_LINKS = 'No links, contract addresses or giveaway talk, please.';

/** Refusals that the player can resolve by changing the name or the description. */
const REFUSED = new Map<string, { words: keyof Words; title: string; text: string }>([
  ['note_check', { words: 'name', title: 'Choose another name:', text: NO_LINKS }],
  [
    'bad_name',
    { words: 'name', title: 'Choose another name:', text: `It takes ${NAME.least} to ${NAME.most} letters.` },
  ],
  ['cr_about_check', { words: 'about', title: 'Change the description:', text: NO_LINKS }],
]);

/** Returns whether the player has changed the refused words. */
async function changeWords(refusal: unknown, words: Words) {
  const refused = REFUSED.get(textOf(refusal));
  if (!refused) return false;
  const { words: key, ...question } = refused;
  const maxLength = key === 'name' ? NAME.most : MAX_ABOUT_LENGTH;
  const answer = await askText({ ...question, value: words[key] ?? '', maxLength, yes: 'Save' });
  if (answer === null || (key === 'name' && !answer)) return false;
  words[key] = answer || null;
  return true;
}

async function askName({ ask = 'Name:', proposed = zezoT('My creation') }: Work) {
  const { most } = NAME;
  return askText({ title: ask, value: truncate(proposed, most), maxLength: most, yes: 'Save' });
}

/** Saves the work of an open maker, which continues with that draft. Returns whether that succeeded. */
export async function saveDraft(maker: MakerWindow, work: Work, button: HTMLButtonElement | null) {
  const { changes, sitting } = maker;
  // Players who close the window right now aren't asked to save.
  const onSaved = (now: Draft) => maker.sitting === sitting && maker.saved(changes, now);
  return Boolean(await saveWork(maker.draft, { ...work, sitting }, button, onSaved));
}

/** Saves a work of kind "nft", closes its maker, and shows the work in My creations. */
export async function crSaveNft(
  maker: MakerWindow,
  cat: string,
  picture: Picture,
  { max, ...data }: CreationData & { max?: number },
  proposed: string | null,
  about: string | null,
  button: HTMLButtonElement | null,
) {
  const work = { kind: 'nft' as const, data: { ...data, cat }, picture, about, ...(max && { longest: max }) };
  if (!(await saveDraft(maker, { ...work, ...(proposed && { proposed }) }, button))) return;
  maker.close();
}
