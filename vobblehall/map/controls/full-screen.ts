import { OVERLAYS } from '../../shared/dialog.ts';
import { $ } from '../../shared/elements.ts';
import { mob7 } from '../showing.ts';
import { TOUCH } from '../view/touch.ts';

export function install() {
  const grid = document.querySelector('.cgrid');
  const button = $('cfsb');
  if (!grid || !button) return;

  // In the phone game, the city always fills the page.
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
    // Escape closes an open dialog first.
    if (key === 'Escape' && isFull() && !document.querySelector(OVERLAYS)) show(false);
  });
}

/** The whole page instead of the city alone, so that messages and dialogs are visible, too. */
async function fillScreen() {
  if (document.fullscreenElement) return;
  try {
    await document.body.requestFullscreen();
    // Only browsers on phones can lock the orientation.
    const { orientation } = screen as { orientation?: { lock?(to: string): Promise<void> } };
    if (TOUCH) await orientation?.lock?.('landscape');
  } catch {
    // The city still fills the page.
  }
}
