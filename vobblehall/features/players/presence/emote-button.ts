import { whenCalled } from '../../../core/parts.ts';
import { el } from '../../../shared/elements.ts';

const emoPick = whenCalled(() => import('./picker.ts'), 'emoPick');

/** Puts the button on the map that opens the picker. */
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
  button.onclick = () => {
    if (map) emoPick(map, button);
  };
  map?.append(button);
}
