import { $, el } from '../../shared/elements.ts';
import { city } from '../city.ts';
import { button } from '../sheet.ts';

const TIMEOUT_MS = 12_000;

/** Tells the player if the city doesn't load, and lets them in as soon as it does. */
export function netCheck() {
  setTimeout(() => isMissing() && showOffline(), TIMEOUT_MS);
  window.addEventListener('online', () => isMissing() && location.reload());
}

/** The city only loads while its tab is open. */
function isMissing() {
  return document.body.dataset.tab === 'zezo' && !city().zezo().ready;
}

function showOffline() {
  if ($('caoff')) return;
  const layer = el('div', 'caoff');
  layer.id = 'caoff';
  const box = el('section', 'cbox caoffb');
  box.role = 'alert';
  box.append(
    el('span', 'caoffi', '📡'),
    el('h3', null, navigator.onLine ? 'The city is not reachable' : 'No internet'),
    el('p', null, 'KORL Zezo needs a connection to load your city. Check your internet and try again.'),
  );
  button(box, 'Try again', () => location.reload());
  layer.append(box);
  document.body.append(layer);
  const waiting = setInterval(() => {
    if (!city().zezo().ready) return;
    clearInterval(waiting);
    layer.remove();
  }, 1500);
}
