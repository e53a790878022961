import '../../../../page/look/creations/workshop.css';
import '../../../../page/look/creations/makers.css';
import type { CreationRecord } from '../../../../records/creations/creation.ts';
import { rpc } from '../../../core/backend.ts';
import { type MessageAction, toast, withdrawMessage } from '../../../core/message.ts';
import { refreshOnChange } from '../../../core/news/news.ts';
import { payHost } from '../../../core/overlays.ts';
import { pauseWhileOpen } from '../../../map/frame/frame-loop.ts';
import { myKey } from '../../../map/plots/identity.ts';
import { unsavedStore } from '../../../map/sync/unsaved-work.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { ask } from '../../../shared/ask.ts';
import { rid } from '../../../shared/device.ts';
import { guardDialog, leaveDialog } from '../../../shared/dialog.ts';
import { el } from '../../../shared/elements.ts';
import { CRW, showNewest } from '../state.ts';
import { type Unsaved, unsavedKey, unsavedOf } from './unsaved.ts';

const RESTORED = 'This is what you made last time. It is not saved yet.';
const RESTORED_OLDER = 'This is what you made last time. You saved it on another device since.';
/** Milliseconds until changes are stored, as phones are busy while a finger draws. */
const STORE_DELAY_MS = 600;

/** What the window needs to store and restore unsaved changes. */
interface EditedWork {
  /** The maker's key. */
  maker: string;
  draft: CreationRecord | null;
  /** Returns the work as JSON data. */
  read(): unknown;
  /** Shows a work that `read` has returned, possibly in an older version of the game. */
  show(work: never): unknown;
}

export interface MakerWindow {
  ov: HTMLDialogElement;
  /** The container of the work. */
  wrap: HTMLElement;
  /** The container of tools and options. */
  side: HTMLElement;
  /** Stops what the maker runs, such as sound. */
  onclose: (() => void) | null;
  /** Closes the window without asking. */
  close(): void;
  /** The draft that the next save updates. */
  draft: Pick<CreationRecord, 'id' | 'name' | 'version'> | null;
  /** Identifies the editing session on the server, as the answer with the draft's id may get lost. */
  sitting: string;
  /**
   * Stores unsaved changes on the device from now on, restores those of the last time, and asks before the window is
   * closed. Call it when the maker shows its first picture.
   */
  guard(making: EditedWork): void;
  /** Call it after each change, or at the end of a stroke. */
  changed(): void;
  changes: number;
  /**
   * Call it before the whole picture is replaced. The next save creates a new draft, unless the player has opened this
   * one to edit it.
   */
  detachDraft(): void;
  /** Saves the work as this draft from now on, or as a new one. The previous draft stays as it is. */
  switchDraft(draft: MakerWindow['draft']): void;
  /** Marks the work as saved in this draft, up to that number of changes. */
  saved(changes: number, draft: MakerWindow['draft']): void;
}

export function crModal(title: string): MakerWindow {
  const dialog = el('dialog', 'clarge workshop maker');
  dialog.ariaLabel = title;
  const head = el('header');
  head.append(el('h3', null, title));
  const [wrap, side] = [el('section'), el('aside')];
  dialog.append(head, wrap, side);

  let making: EditedWork | undefined;
  let shelf: ReturnType<typeof unsavedStore<Unsaved>> | undefined;
  // The player may sign out while the window is open. The work still belongs to them.
  const player = myKey();
  let isUnsaved = false;
  let hasRoom = true;
  let timer: ReturnType<typeof setTimeout> | undefined;
  /** Discards the restored changes. */
  let discardAction: MessageAction | undefined;

  function storeUnsaved() {
    clearTimeout(timer);
    timer = undefined;
    if (!making || !shelf || !isUnsaved) return;
    const { id: draft = null, name = '', version } = maker.draft ?? {};
    hasRoom = shelf.store({ maker: making.maker, draft, version, name, work: making.read() });
  }
  const storePending = () => timer && storeUnsaved();
  // Phones may discard a page in the background without any further event.
  document.addEventListener('visibilitychange', storeUnsaved);
  window.addEventListener('pagehide', storeUnsaved);
  const preventUnload = (event: Event) => {
    storeUnsaved();
    if (isUnsaved && !hasRoom) event.preventDefault();
  };
  window.addEventListener('beforeunload', preventUnload);

  guardDialog(dialog, () => {
    // Another tab may have continued this work, and discarded it.
    storeUnsaved();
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
    storePending();
    if (discardAction) withdrawMessage(discardAction);
    document.removeEventListener('visibilitychange', storeUnsaved);
    window.removeEventListener('pagehide', storeUnsaved);
    window.removeEventListener('beforeunload', preventUnload);
    maker.onclose?.();
    dialog.remove();
    CRW.render?.();
  };

  /** Loads what another device has saved, if there are no unsaved changes. */
  async function loadNewest() {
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
    guard(options) {
      making = options;
      maker.draft = options.draft;
      refreshOnChange(dialog, ['own_works'], loadNewest);
      const work = { maker: options.maker, draft: options.draft?.id ?? null };
      const left = unsavedOf(work, player);
      shelf = unsavedStore(unsavedKey(work, player), left);
      dialog.classList.toggle('untouched', !left && !options.draft);
      if (!left) return;
      const begun = options.read();
      const { version = options.draft?.version, name } = left;
      if (options.draft) maker.draft = { ...options.draft, name, version };
      // Keeps the stored work until all of it is shown, as pictures take a moment.
      Promise.resolve(options.show(left.work as never)).then(
        () => {
          isUnsaved = true;
        },
        () => {},
      );
      const isNewest = version === options.draft?.version;
      discardAction = {
        text: isNewest ? 'Start anew' : 'Show that one',
        press() {
          if (maker.draft?.version === version) maker.draft = options.draft;
          options.show(begun as never);
          // Some makers report a change when they show a work.
          maker.saved(maker.changes, maker.draft);
        },
      };
      toast(isNewest ? RESTORED : RESTORED_OLDER, false, discardAction);
    },
    changes: 0,
    changed() {
      maker.changes++;
      dialog.classList.remove('untouched');
      isUnsaved = true;
      timer ??= setTimeout(storeUnsaved, STORE_DELAY_MS);
    },
    detachDraft() {
      if (!making || (making.draft && making.draft.id === maker.draft?.id)) return;
      // The answer to a save of the previous work may still arrive.
      maker.sitting = rid();
      if (!maker.draft) return;
      storePending();
      maker.draft = null;
      shelf = unsavedStore(unsavedKey({ maker: making.maker, draft: null }, player));
    },
    switchDraft(draft) {
      if (!making) return;
      shelf?.clear();
      maker.sitting = rid();
      maker.draft = draft;
      shelf = unsavedStore(unsavedKey({ maker: making.maker, draft: draft?.id ?? null }, player));
      storeUnsaved();
    },
    saved(changes, draft) {
      if (discardAction) withdrawMessage(discardAction);
      shelf?.clear();
      if (making && draft && draft.id !== maker.draft?.id)
        shelf = unsavedStore(unsavedKey({ maker: making.maker, draft: draft.id }, player));
      maker.draft = draft;
      isUnsaved = changes !== maker.changes;
      storeUnsaved();
    },
  };
  payHost().append(dialog);
  dialog.showModal();
  pauseWhileOpen(dialog);
  return maker;
}
