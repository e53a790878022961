import { zezoPanel } from '../map/showing.ts';
import { $ } from '../shared/elements.ts';
import { openScreen } from './screens.ts';

type TextField = HTMLInputElement | HTMLTextAreaElement;

const FIELDS =
  'textarea, select, input:not([type=checkbox], [type=radio], [type=range], [type=button], [type=submit], [type=color], [type=file])';
/** What the player has just pressed may build the panel again at once. */
const ANSWER = 900;

/**
 * Answers from the server must not build the panel again under the player's fingers: that waits until they leave the
 * field. What they have written outlives it.
 */
export function install() {
  const panel = $('cpanel');
  if (!panel) return;
  let isLate = false;
  globalThis.__cpTap = 0;

  window.addEventListener(
    'pointerdown',
    ({ target }) => {
      if (target !== document.activeElement) globalThis.__cpTap = Date.now();
    },
    true,
  );
  window.addEventListener(
    'keydown',
    ({ key }) => {
      if (key === 'Enter') globalThis.__cpTap = Date.now();
    },
    true,
  );
  panel.addEventListener('focusout', () => {
    setTimeout(() => {
      if (isLate && !isWriting(panel)) zezoPanel();
    }, 300);
  });

  zezoPanel.wrap('typing guard', (build) => () => {
    const isSameScreen = panel.dataset.v === openScreen();
    isLate = isSameScreen && isWriting(panel) && Date.now() - (globalThis.__cpTap ?? 0) > ANSWER;
    if (isLate) return;
    const texts = isSameScreen ? textsIn(panel) : [];
    build();
    queueMicrotask(() => {
      for (const text of texts) writeAgain(panel, text);
    });
  });
}

function isWriting(panel: HTMLElement) {
  const { activeElement } = document;
  return panel.contains(activeElement) && Boolean(activeElement?.matches(FIELDS));
}

function textsIn(panel: HTMLElement) {
  const fields = [...panel.querySelectorAll<TextField>(FIELDS)];
  return fields.filter(({ value, placeholder, dataset }) => value && placeholder && !('kept' in dataset));
}

function writeAgain(panel: HTMLElement, text: TextField) {
  const isSame = ({ value, placeholder, dataset }: TextField) =>
    !value && placeholder === text.placeholder && !('kept' in dataset);
  const field = [...panel.querySelectorAll<TextField>(FIELDS)].find(isSame);
  if (!field) return;
  field.value = text.value;
  // Some kinds of fields tell no caret.
  if (field === document.activeElement && text.selectionStart !== null)
    field.setSelectionRange(text.selectionStart, text.selectionEnd);
}
