import { el } from '../../vobblehall/shared/elements.ts';

const style = `
body { transition: background-color 0.25s }
.korl-thm-site {
  display: grid; place-items: center; flex: none; width: 36px; height: 36px; padding: 0;
  border: 1px solid var(--edge, #8886); border-radius: 11px; background: var(--box, Canvas); color: var(--text, CanvasText); cursor: pointer;
}
.korl-thm-site:hover { border-color: var(--red, #d5363a); translate: 0 -1px }
.korl-thm-site.afloat { position: fixed; z-index: 60; right: 14px; bottom: calc(14px + env(safe-area-inset-bottom)) }
@media (pointer: coarse) { .korl-thm-site { width: 44px; height: 44px } }
[data-theme="dark"] .korl-thm-site .moon, [data-theme="light"] .korl-thm-site .sun { display: none }`;

const icon = (name: string, drawing: string) =>
  `<svg class="${name}" viewBox="0 0 24 24" width="16" height="16" fill="none" stroke="currentColor" stroke-width="2" stroke-linecap="round" aria-hidden="true">${drawing}</svg>`;

const icons =
  icon(
    'sun',
    '<circle cx="12" cy="12" r="4"/><path d="M12 2v2M12 20v2M2 12h2M20 12h2M5 5l1.4 1.4M17.6 17.6 19 19M5 19l1.4-1.4M17.6 6.4 19 5"/>',
  ) + icon('moon', '<path d="M20 14.5A8.5 8.5 0 0 1 9.5 4 8.5 8.5 0 1 0 20 14.5z" stroke-linejoin="round"/>');

/** Adds a button for light and dark mode to the page, unless it has one. */
export function themeButton() {
  if (document.querySelector('#thmBtn, [data-korl-theme]')) return;
  const button = el('button', 'korl-thm korl-thm-site');
  button.type = 'button';
  button.ariaLabel = 'Switch light or dark mode';
  button.dataset.korlTheme = '';
  button.innerHTML = icons;
  const look = el('style', null, style);
  look.id = 'korl-theme-css';
  document.head.append(look);
  place(button);
}

function place(button: HTMLElement) {
  const group = document.querySelector('header .wal, header .right, nav .wal, nav .right, .topbar .right');
  const bar = document.querySelector('header nav, nav.top, .topnav, body > nav');
  if (group) return group.prepend(button);
  if (!bar) button.classList.add('afloat');
  else button.style.marginLeft = bar.classList.contains('topnav') ? 'auto' : '8px';
  (bar ?? document.body).append(button);
}
