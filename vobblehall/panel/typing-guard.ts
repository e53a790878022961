import { tileCard, zezoPanel } from '../map/showing.ts';
import { $ } from '../shared/elements.ts';
import { isMistyped, wrongIn } from '../shared/number-input.ts';
import { showPurse } from './panel-tabs.ts';
import { openScreen } from './screens.ts';

type TextField = HTMLInputElement | HTMLTextAreaElement;

const FIELDS =
  'textarea, select, input:not([type=checkbox], [type=radio], [type=range], [type=button], [type=submit], [type=color], [type=file])';
/** What the player has just pressed may build the panel again at once. */
const ANSWER = 900;

/** Lists in which the player has chosen something that is only read when they press a button. */
const chosen = new WeakSet<HTMLSelectElement>();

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
    isLate = isSameScreen && isWriting(panel) && Date.now() - (globalThis.__cpTap ?? 0) > ANSWER;
    if (isLate) return renewAbove();
    const before = isSameScreen ? fieldsIn(panel) : [];
    const lists = isSameScreen ? listsIn(panel).filter((list) => chosen.has(list)) : [];
    build();
    queueMicrotask(() => {
      for (const list of lists) chooseAgain(panel, list);
      for (const text of before.filter(isUnknown)) writeAgain(panel, text);
      leaveWrong(before, fieldsIn(panel));
    });
  });
}

/** Whoever writes for long still sees what they have, and what they can do with the plot above. */
function renewAbove() {
  showPurse();
  if (!$('ctile')?.contains(document.activeElement)) tileCard();
}

function isWriting(panel: HTMLElement) {
  const { activeElement } = document;
  return panel.contains(activeElement) && Boolean(activeElement?.matches(FIELDS));
}

function fieldsIn(panel: HTMLElement) {
  return [...panel.querySelectorAll<TextField>(FIELDS)];
}

function listsIn(panel: HTMLElement) {
  return [...panel.querySelectorAll('select')];
}

/** Whether the screen doesn't keep by itself what is written here. */
function isUnknown({ value, placeholder, dataset }: TextField) {
  return value && placeholder && !('kept' in dataset);
}

/** Screens keep numbers that they take, and would put another one in the place of what the player has to correct. */
function leaveWrong(before: TextField[], now: TextField[]) {
  // Below a row that was removed, every field would be taken for the one before it.
  if (now.length < before.length) return;
  for (const [place, field] of before.entries()) {
    const same = now[place];
    if (!same || !wrongIn(field) || nameOf(same) !== nameOf(field)) continue;
    if (field.value.trim()) same.value = field.value;
    // What the player was asked beside it can still be read.
    if (field.ariaInvalid === 'true') isMistyped(same, false);
  }
}

function chooseAgain(panel: HTMLElement, list: HTMLSelectElement) {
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

/** Which company, player or the like a field is about, where its screen may turn to another: no word for one is for the next. */
function aboutOf(field: Element) {
  return field.closest<HTMLElement>('[data-about]')?.dataset.about;
}

function writeAgain(panel: HTMLElement, text: TextField) {
  const isSame = (field: TextField) =>
    !field.value &&
    field.placeholder === text.placeholder &&
    aboutOf(field) === aboutOf(text) &&
    !('kept' in field.dataset);
  const field = fieldsIn(panel).find(isSame);
  if (!field) return;
  field.value = text.value;
  // Some kinds of fields tell no caret.
  if (field === document.activeElement && text.selectionStart !== null)
    field.setSelectionRange(text.selectionStart, text.selectionEnd);
}
