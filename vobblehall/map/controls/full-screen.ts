import { OVERLAYS } from '../../shared/dialog.ts';
import { $ } from '../../shared/elements.ts';
import { mob7 } from '../showing.ts';
import { TOUCH } from '../view/touch.ts';

/** The button that gives the city the whole page, and the page the whole screen where the browser lets it. */
export function install() {
  const grid = document.querySelector('.cgrid');
  const button = $('cfsb');
  if (!grid || !button) return;

  // The phone game is the city alone, and turns with the phone.
  const isApp = document.documentElement.classList.contains('cityapp');
  button.hidden = isApp;
  const isFull = () => grid.classList.contains('cfull');
  function show(full: boolean) {
    if (isApp && !full) return;
    grid?.classList.toggle('cfull', full);
    if (!full) grid?.classList.remove('menuopen');
    document.body.classList.toggle('cityfull', full);
    if (button) {
      button.textContent = full ? '✕' : '⛶';
      button.ariaLabel = full ? 'Exit full screen' : 'Play full screen';
    }
    mob7(full);
    if (full && !isApp) fillScreen();
    else if (document.fullscreenElement) document.exitFullscreen().catch(() => {});
  }

  button.onclick = () => show(!isFull());
  document.addEventListener('fullscreenchange', () => {
    if (!document.fullscreenElement && isFull()) show(false);
  });
  document.addEventListener('keydown', ({ key }) => {
    // An open dialog takes the key first.
    if (key === 'Escape' && isFull() && !document.querySelector(OVERLAYS)) show(false);
  });
}

/** The whole page and not the city alone, so that messages and dialogs are seen too. */
async function fillScreen() {
  if (document.fullscreenElement) return;
  try {
    await document.body.requestFullscreen();
    // Only browsers of phones can turn the screen.
    const { orientation } = screen as { orientation?: { lock?(to: string): Promise<void> } };
    if (TOUCH) await orientation?.lock?.('landscape');
  } catch {
    // The city has the whole page at least.
  }
}
