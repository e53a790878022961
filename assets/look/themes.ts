import { themedRules } from './themed-rules.ts';

type Theme = 'light' | 'dark';

const key = 'korl-theme';
const system = window.matchMedia('(prefers-color-scheme: light)');

function chosen(): Theme | null {
  try {
    const choice = localStorage.getItem(key);
    return choice === 'light' || choice === 'dark' ? choice : null;
  } catch {
    return null;
  }
}

let current: Theme = 'dark';

function apply(theme: Theme = chosen() ?? (system.matches ? 'light' : 'dark')) {
  current = theme;
  const root = document.documentElement;
  root.dataset.theme = theme;
  root.style.colorScheme = theme;
  themedRules(theme);
  // Waits for the next frame, as reading a style now would force an extra style calculation during page load.
  requestAnimationFrame(() => {
    const colour = getComputedStyle(root).getPropertyValue('--page');
    document.querySelector('meta[name="theme-color"]')?.setAttribute('content', colour);
  });
  for (const button of document.querySelectorAll<HTMLElement>('[data-korl-theme]')) {
    button.ariaPressed = String(theme === 'light');
    button.title = `Switch to ${theme === 'light' ? 'dark' : 'light'} mode`;
  }
  document.dispatchEvent(new CustomEvent('korl:theme', { detail: theme, bubbles: true }));
}

/** The light or dark theme: the player's choice on this device, by default the system's. */
export const themes = {
  get: () => current,
  set(theme: Theme) {
    try {
      localStorage.setItem(key, theme);
    } catch {
      // Without storage, the choice lasts until the page is closed.
    }
    apply(theme);
  },
  toggle: () => themes.set(current === 'light' ? 'dark' : 'light'),
};

export function startThemes() {
  globalThis.korlTheme = themes;
  apply();
  system.addEventListener('change', () => apply());
  window.addEventListener('storage', (event) => event.key === key && apply());
  document.addEventListener('DOMContentLoaded', () => apply());
  document.addEventListener('click', (event) => {
    if (event.target instanceof Element && event.target.closest('[data-korl-theme]')) themes.toggle();
  });
}
