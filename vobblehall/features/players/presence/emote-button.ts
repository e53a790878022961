import { whenCalled } from '../../../core/parts.ts';
import { el } from '../../../shared/elements.ts';

const emoPick = whenCalled(() => import('./picker.ts'), 'emoPick');

export function emoteButton() {
  const map = document.querySelector('.cmapw');
  const button = el('button', 'onmap', '😀');
  button.id = 'cemote';
  button.dataset.rank = '2';
  button.type = 'button';
  button.title = 'Emotes and map chat';
  button.ariaLabel = button.title;
  button.ariaExpanded = 'false';
  button.dataset.noicon = '';
  let isComing = false;
  button.onclick = async () => {
    // While the picker is loading, a second press would close it at once.
    if (!map || isComing) return;
    isComing = true;
    await emoPick(map, button);
    isComing = false;
  };
  map?.append(button);
}
