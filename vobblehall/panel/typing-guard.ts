import { tileCard, zezoPanel } from '../map/showing.ts';
import { $ } from '../shared/elements.ts';
import { reportInvalidNumber, wrongIn } from '../shared/number-input.ts';
import { showBalance } from './panel-tabs.ts';
import { openScreen } from './screens.ts';

type TextField = HTMLInputElement | HTMLTextAreaElement;

const FIELDS =
  'textarea, select, input:not([type=checkbox], [type=radio], [type=range], [type=button], [type=submit], [type=color], [type=file])';
/** Fields that a rebuild would interrupt. Browsers close their colour picker when its field is moved. */
const IN_USE = `${FIELDS}, [type=color]`;
/** Milliseconds after a press in which the panel may be rebuilt immediately. */
const PRESS_WINDOW_MS = 900;

/** Lists whose selection is only read when the player presses a button. */
const chosen = new WeakSet<HTMLSelectElement>();

/** Rebuilding the panel waits while the player is typing, and restores their text afterwards. */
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
  panel.addEventListener('change', ({ target }) => {
    if (target instanceof HTMLSelectElement && !target.onchange) chosen.add(target);
  });
  panel.addEventListener('focusout', () => {
    setTimeout(() => {
      if (isLate && !isWriting(panel)) zezoPanel();
    }, 300);
  });

  zezoPanel.wrap('typing guard', (build) => () => {
    const isSameScreen = panel.dataset.v === openScreen();
    isLate = isSameScreen && isWriting(panel) && Date.now() - (globalThis.__cpTap ?? 0) > PRESS_WINDOW_MS;
    if (isLate) return updateAboveScreen();
    const before = isSameScreen ? fieldsIn(panel) : [];
    const lists = isSameScreen ? listsIn(panel).filter((list) => chosen.has(list)) : [];
    build();
    queueMicrotask(() => {
      for (const list of lists) restoreChoice(panel, list);
      for (const text of before.filter(isUnsaved)) restoreText(panel, text);
      restoreInvalid(before, fieldsIn(panel));
    });
  });
}

/** Updates the balance and the plot's card while the player is typing. */
function updateAboveScreen() {
  showBalance();
  if (!$('ctile')?.contains(document.activeElement)) tileCard();
}

function isWriting(panel: HTMLElement) {
  const { activeElement } = document;
  return panel.contains(activeElement) && Boolean(activeElement?.matches(IN_USE));
}

function fieldsIn(panel: HTMLElement) {
  return [...panel.querySelectorAll<TextField>(FIELDS)];
}

function listsIn(panel: HTMLElement) {
  return [...panel.querySelectorAll('select')];
}

/** Whether the screen doesn't store the text of this field itself. */
function isUnsaved({ value, placeholder, dataset }: TextField) {
  return value && placeholder && !('kept' in dataset);
}

/** Screens only store valid numbers, so this restores what the player has to correct. */
function restoreInvalid(before: TextField[], after: TextField[]) {
  // If a row was removed, the fields no longer match by position.
  if (after.length < before.length) return;
  for (const [index, field] of before.entries()) {
    const same = after[index];
    if (!same || !wrongIn(field) || nameOf(same) !== nameOf(field)) continue;
    if (field.value.trim()) same.value = field.value;
    // Restores the message beside it, too.
    if (field.ariaInvalid === 'true') reportInvalidNumber(same, false);
  }
}

function restoreChoice(panel: HTMLElement, list: HTMLSelectElement) {
  const same = listsIn(panel).find((one) => nameOf(one) === nameOf(list));
  if (!same || ![...same.options].some(({ value }) => value === list.value)) return;
  same.value = list.value;
  chosen.add(same);
}

function nameOf(field: TextField | HTMLSelectElement) {
  const label = field.closest('label')?.firstElementChild?.textContent;
  const placeholder = 'placeholder' in field && field.placeholder;
  return [field.ariaLabel, placeholder, label, aboutOf(field)].join();
}

/** What a field is about, such as a company, as its text must not appear in the field of another one. */
function aboutOf(field: Element) {
  return field.closest<HTMLElement>('[data-about]')?.dataset.about;
}

function restoreText(panel: HTMLElement, text: TextField) {
  const isSame = (field: TextField) =>
    !field.value &&
    field.placeholder === text.placeholder &&
    aboutOf(field) === aboutOf(text) &&
    !('kept' in field.dataset);
  const field = fieldsIn(panel).find(isSame);
  if (!field) return;
  field.value = text.value;
  // Some types of fields have no selection.
  if (field === document.activeElement && text.selectionStart !== null)
    field.setSelectionRange(text.selectionStart, text.selectionEnd);
}
