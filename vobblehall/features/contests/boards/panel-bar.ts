import { englishAttribute, englishOf } from '../../../core/language/page-texts.ts';
import { $, el } from '../../../shared/elements.ts';

/** Adds tabs for phones, which show one of the prize panels at a time. */
export function install() {
  const area = $('bpanels');
  if (!area) return;
  const bar = el('div', 'cseg bsubs');
  bar.role = 'tablist';
  const panels = [...area.children];
  for (const [index, panel] of panels.entries()) {
    const heading = panel.querySelector('h3')?.firstChild;
    const title = englishAttribute(panel, 'aria-label') ?? (heading && englishOf(heading).trim());
    const button = el('button', null, index ? title || `Panel ${index}` : 'Oracles');
    button.type = 'button';
    button.role = 'tab';
    const choose = () => {
      for (const each of panels) each.classList.toggle('bact', each === panel);
      for (const each of bar.children) {
        each.classList.toggle('on', each === button);
        each.ariaSelected = String(each === button);
      }
    };
    button.onclick = choose;
    bar.append(button);
    if (!index) choose();
    if (panel.id === 'bprizes') choosePrizes = choose;
  }
  area.before(bar);
}

let choosePrizes = () => {};

/** Scrolls to the weekly prizes once the page has been drawn. */
export function showPrizes() {
  choosePrizes();
  setTimeout(() => $('bprizes')?.scrollIntoView({ behavior: 'smooth', block: 'center' }), 300);
}
