import { el, updateText } from '../../../../shared/elements.ts';
import { itemAt } from '../editing/items.ts';
import type { Editor } from '../editor.ts';
import { panelOf } from './panel.ts';
import { showChosen } from './pieces.ts';
import { chooseTab, stepsOf, TABS } from './tabs.ts';

export function toolBar(editor: Editor, update: () => void) {
  const bar = el('aside');
  const hint = el('p', 'hbhint');
  hint.role = 'status';
  const row = el('div', 'ctools hbtools');
  row.role = 'group';
  row.ariaLabel = 'Tools';
  const buttons = TABS.map((entry) => {
    const button = el('button');
    button.type = 'button';
    button.title = entry.hint;
    const name = el('b', null, entry.name);
    if (entry.meant) name.dataset.meant = entry.meant;
    button.append(el('i', null, entry.icon), name);
    button.onclick = () => {
      chooseTab(editor, entry);
      update();
    };
    return button;
  });
  row.append(...buttons);
  const panel = el('div', 'hbpanel');
  bar.append(row, panel);
  let shownState = '';
  let tabShown = '';

  /** Rebuilds the panel only after a relevant change, so that it keeps its scroll position. */
  function refresh() {
    lead();
    const { tab, sel, moving, d, lvl, mode } = editor;
    const now = JSON.stringify([
      tab,
      moving,
      sel && itemAt(d, lvl, sel),
      mode.level(),
      tab === 'roof' && d.roof,
    ]);
    if (now === shownState) return;
    shownState = now;
    const entry = TABS.find((each) => each.tab === tab);
    for (const [index, button] of buttons.entries()) button.ariaPressed = String(TABS[index] === entry);
    const parts = panelOf(editor, update);
    const { scrollLeft, scrollTop } = panel;
    const about = el('p', 'hbabout', entry?.about ?? entry?.hint);
    panel.replaceChildren(...(entry?.isTip ? [...parts, about] : [about, ...parts]));
    if (tab === tabShown) return panel.scrollTo(scrollLeft, scrollTop);
    tabShown = tab;
    row.querySelector('[aria-pressed=true]')?.scrollIntoView({ block: 'nearest', inline: 'nearest' });
    // The actions for a piece are above its colours.
    if (tab === 'select') panel.scrollTo(0, 0);
    else showChosen(panel);
  }

  /** Highlights the next step of a first house, and names it when the current one is done. */
  function lead() {
    const { next, isDone } = stepsOf(editor);
    for (const [index, button] of buttons.entries())
      button.classList.toggle('next', next !== editor.tab && TABS[index]?.tab === next);
    const entry = TABS.find(({ tab }) => tab === (isDone && next ? next : editor.tab));
    const isFirst = next === 'room' && editor.tab === 'room';
    const begin = isFirst ? 'Drag over the grass: that is your first room' : (entry?.hint ?? '');
    const text = isDone && next ? `Next: ${entry?.name}` : begin;
    updateText(hint, text);
  }
  return { bar, hint, refresh };
}
