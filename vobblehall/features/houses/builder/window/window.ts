/*
 * Opens the house builder as a modal dialog whose parts share one `editor`. After a change,
 * `update` refreshes the parts, stores a draft and asks for a redraw, while `redraw` alone only
 * repaints. The view can be swapped while the dialog is open, so parts that need it get a function
 * that returns the current one. Closing removes the listeners that would outlive the dialog and
 * tells `mode.closed` whether the house was saved.
 */
import '../../../../../page/look/houses/houses.css';
import '../../../../../page/look/creations/workshop.css';
import '../../../../../page/look/houses/builder.css';
import { toast } from '../../../../core/message.ts';
import { refreshOnChange } from '../../../../core/news/news.ts';
import { payHost } from '../../../../core/overlays.ts';
import { pictureArrived } from '../../../../map/pictures/sprites.ts';
import { v3Btn } from '../../../../panel/kit.ts';
import { ask } from '../../../../shared/ask.ts';
import { guardDialog, leaveDialog } from '../../../../shared/dialog.ts';
import { el } from '../../../../shared/elements.ts';
import { pictureListeners } from '../../drawing/works.ts';
import { isUnsaved, restoreDraft, storeDraft } from '../drafts.ts';
import { newEditor } from '../editor.ts';
import type { BuilderMode } from '../mode.ts';
import { followPointer } from './drawing.ts';
import { offerFirstHouse } from './first-offer.ts';
import { flatView } from './flat-view.ts';
import { followKeys } from './keys.ts';
import { offerOtherView } from './other-view.ts';
import { saveRow } from './saving.ts';
import { storeyTabs } from './storeys.ts';
import { toolBar } from './tool-bar.ts';
import { viewControls } from './view-controls.ts';

/**
 * Does nothing while no window is open. `install` registers a wrapper that reads this variable at
 * each call, so one registration serves later windows, too.
 */
let redrawOpen = () => {};

export function install() {
  pictureArrived.after('house builder', () => redrawOpen());
}

export async function openWindow(mode: BuilderMode) {
  if (document.querySelector('.hbuilder')) return;
  const editor = newEditor(mode);
  const dialog = el('dialog', 'clarge workshop hbuilder');
  dialog.ariaLabel = mode.title;
  const canvas = el('canvas');
  // `redraw` is hoisted, but it reads `isDue`, which is declared one line later. So `flatView` may
  // keep the callback, but must not call it before it returns.
  let view = flatView(canvas, redraw);
  let isDue = false;

  function redraw() {
    // Several calls before the next frame lead to a single drawing, which shows the editor as it
    // is by then.
    if (isDue) return;
    isDue = true;
    requestAnimationFrame(() => {
      isDue = false;
      // The dialog may have been closed between the request and the frame.
      if (dialog.isConnected) view.draw(editor);
    });
  }
  function update() {
    for (const part of parts) part.refresh();
    // An unfinished drag is not stored: the draft waits for the next update without one.
    if (!editor.drag) storeDraft(editor);
    redraw();
  }

  const storeys = storeyTabs(editor, update);
  const controls = viewControls(editor, { view: () => view, update });
  const tools = toolBar(editor, update);
  const saving = saveRow(editor, { update, close: () => dialog.close() });
  const first = offerFirstHouse(saving.row, editor, update);
  const parts = [storeys, controls, tools, saving, first];

  const head = el('header');
  const row = el('div', 'hbcontrols');
  const camera = el('div');
  const zoomButton = (text: string, name: string, factor: number) => {
    const button = v3Btn(camera, text, () => view.zoom(factor), 'ghost');
    button.ariaLabel = button.title = name;
  };
  zoomButton('+', 'Zoom in', 1.3);
  zoomButton('−', 'Zoom out', 1 / 1.3);
  row.append(storeys.row, controls.row, camera);
  head.append(el('h3', null, mode.title), row);
  v3Btn(head, '✕', () => leaveDialog(dialog), 'ghost').ariaLabel = 'Close';
  const host = el('section');
  host.append(canvas, tools.hint);
  dialog.append(head, host, tools.bar, saving.row);

  guardDialog(dialog, () => {
    // Putting the question together stores the draft, even if nothing turns out to be unsaved and
    // no question is asked.
    const question = {
      title: 'Close without saving?',
      text: storeDraft(editor)
        ? 'Your drawing stays on this device, for the next time.'
        : 'This device has no room left to keep it for you.',
      yes: 'Close',
      no: 'Keep drawing',
    };
    return !isUnsaved(editor) || ask(question);
  });
  const preventUnload = (event: Event) => {
    // The browser is asked to hold the page back only if the draft could not be stored.
    if (!storeDraft(editor)) event.preventDefault();
  };
  window.addEventListener('beforeunload', preventUnload);
  const resized = new ResizeObserver(redraw);
  dialog.onclose = () => {
    window.removeEventListener('beforeunload', preventUnload);
    redrawOpen = () => {};
    pictureListeners.delete(redraw);
    resized.disconnect();
    view.close();
    dialog.remove();
    mode.closed?.(saving.isSaved());
  };

  followPointer(canvas, editor, { view: () => view, redraw, update });
  followKeys(canvas, editor, update);
  payHost().append(dialog);
  dialog.showModal();
  resized.observe(canvas);
  redrawOpen = redraw;
  pictureListeners.add(redraw);
  refreshOnChange(dialog, ['own_works'], saving.loadNewest);
  // Must come before `update`, which would otherwise store the editor before the draft is back in
  // it.
  const message = restoreDraft(editor);
  if (message) toast(message);
  update();
  await offerOtherView({ host, canvas, controls: camera, redraw }, editor, (next) => {
    // The old view is closed before `next` makes its successor, as both draw for the same window.
    view.close();
    view = next();
    redraw();
  });
}
