import '../../../../page/look/creations/workshop.css';
import '../../../../page/look/creations/makers.css';
import type { CreationRecord } from '../../../../records/creations/creation.ts';
import { rpc } from '../../../core/backend.ts';
import { takeBack, toast, type Way } from '../../../core/message.ts';
import { lookAgain } from '../../../core/news/news.ts';
import { payHost } from '../../../core/overlays.ts';
import { restUnder } from '../../../map/frame/frame-loop.ts';
import { myKey } from '../../../map/plots/identity.ts';
import { shelfFor } from '../../../map/sync/unsaved-work.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { ask } from '../../../shared/ask.ts';
import { rid } from '../../../shared/device.ts';
import { guardDialog, leaveDialog } from '../../../shared/dialog.ts';
import { el } from '../../../shared/elements.ts';
import { CRW, showNewest } from '../state.ts';
import { leftOf, type Unsaved, unsavedKey } from './unsaved.ts';

const LEFT = 'This is what you made last time. It is not saved yet.';
const LEFT_BEHIND = 'This is what you made last time. You saved it on another device since.';
/** A phone is busy enough while a finger draws. */
const KEEP_AFTER = 600;

/** What is being made, for the kit to look after. */
export interface Making {
  /** The maker's key. */
  maker: string;
  draft: CreationRecord | null;
  /** The work as JSON can say it. */
  read(): unknown;
  /** Shows a work that `read` has told; after an update of the game it may be an older version's. */
  show(work: never): unknown;
}

export interface MakerWindow {
  ov: HTMLDialogElement;
  /** Where the work is seen. */
  wrap: HTMLElement;
  /** Where its tools and choices are. */
  side: HTMLElement;
  /** Stops what the maker runs, such as sound. */
  onclose: (() => void) | null;
  /** Closes it without a question. */
  close(): void;
  /** The draft that the next save changes. */
  draft: Pick<CreationRecord, 'id' | 'name' | 'version'> | null;
  /** What the server knows it by: an answer about the draft may get lost. */
  sitting: string;
  /**
   * Looks after the work from now on: what isn't saved stays on the device and is there again next time, and every way
   * out asks first. Call it once the maker shows what it begins with.
   */
  guard(making: Making): void;
  /** Tells it of each change, or the end of a stroke. */
  changed(): void;
  /** How many there were. */
  changes: number;
  /**
   * All of it is about to be another picture: what was saved stays as it is, and this becomes a work of its own. Whoever
   * has opened a draft goes on with that.
   */
  anew(): void;
  /** What is shown is saved as that draft from now on, or as a work of its own: the one before stays as it is. */
  turnInto(draft: MakerWindow['draft']): void;
  /** The work is saved as it was after that many changes, as this draft. */
  saved(changes: number, draft: MakerWindow['draft']): void;
}

/** Opens the window of a maker, over everything. */
export function crModal(title: string): MakerWindow {
  const dialog = el('dialog', 'clarge workshop maker');
  dialog.ariaLabel = title;
  const head = el('header');
  head.append(el('h3', null, title));
  const [wrap, side] = [el('section'), el('aside')];
  dialog.append(head, wrap, side);

  let making: Making | undefined;
  let shelf: ReturnType<typeof shelfFor<Unsaved>> | undefined;
  // A sign-in may end while the window is open: the work stays that player's.
  const player = myKey();
  let isUnsaved = false;
  let hasRoom = true;
  let timer: ReturnType<typeof setTimeout> | undefined;
  /** Back from what was left unsaved last time. */
  let wayBack: Way | undefined;

  function keep() {
    clearTimeout(timer);
    timer = undefined;
    if (!making || !shelf || !isUnsaved) return;
    const { id: draft = null, name = '', version } = maker.draft ?? {};
    hasRoom = shelf.keep({ maker: making.maker, draft, version, name, work: making.read() });
  }
  const keepSoon = () => timer && keep();
  // A phone may never wake a page again that it has put aside.
  document.addEventListener('visibilitychange', keep);
  window.addEventListener('pagehide', keep);
  const stay = (event: Event) => {
    keep();
    if (isUnsaved && !hasRoom) event.preventDefault();
  };
  window.addEventListener('beforeunload', stay);

  guardDialog(dialog, () => {
    // Another tab may have taken it up meanwhile, and thrown it away.
    keep();
    const question = {
      title: 'Close without saving?',
      text: hasRoom
        ? 'It stays on this device, for the next time.'
        : 'This device has no room left to keep it for you.',
      yes: 'Close',
      no: 'Go on',
    };
    return !isUnsaved || ask(question);
  });
  v3Btn(head, '✕', () => leaveDialog(dialog), 'ghost').ariaLabel = 'Close';
  dialog.onclose = ({ target }) => {
    if (target !== dialog) return;
    keepSoon();
    if (wayBack) takeBack(wayBack);
    document.removeEventListener('visibilitychange', keep);
    window.removeEventListener('pagehide', keep);
    window.removeEventListener('beforeunload', stay);
    maker.onclose?.();
    dialog.remove();
    CRW.render?.();
  };

  /** Whoever has nothing unsaved goes on with what another device has saved. */
  async function takeNewest() {
    const { draft } = maker;
    const isInHand = () => isUnsaved || maker.draft !== draft || !dialog.open;
    if (!draft || isInHand()) return;
    const newest = await rpc('empire_cr_work', { p_id: draft.id }).catch(() => null);
    if (!newest || newest.version === draft.version || isInHand()) return;
    maker.close();
    showNewest(newest);
  }

  const maker: MakerWindow = {
    ov: dialog,
    wrap,
    side,
    onclose: null,
    draft: null,
    sitting: rid(),
    close: () => dialog.close(),
    guard(given) {
      making = given;
      maker.draft = given.draft;
      lookAgain(dialog, ['own_works'], takeNewest);
      const asked = { maker: given.maker, draft: given.draft?.id ?? null };
      const left = leftOf(asked, player);
      shelf = shelfFor(unsavedKey(asked, player), left);
      dialog.classList.toggle('untouched', !left && !given.draft);
      if (!left) return;
      const begun = given.read();
      const { version = given.draft?.version, name } = left;
      if (given.draft) maker.draft = { ...given.draft, name, version };
      // What is kept stays as it is until all of it is shown again: pictures take a moment.
      Promise.resolve(given.show(left.work as never)).then(
        () => {
          isUnsaved = true;
        },
        () => {},
      );
      const isNewest = version === given.draft?.version;
      wayBack = {
        text: isNewest ? 'Start anew' : 'Show that one',
        press() {
          if (maker.draft?.version === version) maker.draft = given.draft;
          given.show(begun as never);
          // Some makers count what they are shown as a change.
          maker.saved(maker.changes, maker.draft);
        },
      };
      toast(isNewest ? LEFT : LEFT_BEHIND, false, wayBack);
    },
    changes: 0,
    changed() {
      maker.changes++;
      dialog.classList.remove('untouched');
      isUnsaved = true;
      timer ??= setTimeout(keep, KEEP_AFTER);
    },
    anew() {
      if (!making || (making.draft && making.draft.id === maker.draft?.id)) return;
      // An answer about the one before may still come.
      maker.sitting = rid();
      if (!maker.draft) return;
      keepSoon();
      maker.draft = null;
      shelf = shelfFor(unsavedKey({ maker: making.maker, draft: null }, player));
    },
    turnInto(draft) {
      if (!making) return;
      shelf?.clear();
      maker.sitting = rid();
      maker.draft = draft;
      shelf = shelfFor(unsavedKey({ maker: making.maker, draft: draft?.id ?? null }, player));
      keep();
    },
    saved(changes, draft) {
      if (wayBack) takeBack(wayBack);
      shelf?.clear();
      if (making && draft && draft.id !== maker.draft?.id)
        shelf = shelfFor(unsavedKey({ maker: making.maker, draft: draft.id }, player));
      maker.draft = draft;
      isUnsaved = changes !== maker.changes;
      keep();
    },
  };
  payHost().append(dialog);
  dialog.showModal();
  restUnder(dialog);
  return maker;
}
