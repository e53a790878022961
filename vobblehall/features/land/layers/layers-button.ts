import { ZEZO } from '../../../map/state.ts';
import { el } from '../../../shared/elements.ts';
import { LAYERS, type LayerName } from './layers.ts';

interface Shown {
  name: string;
  key: [colour: string, meaning: string][];
}

const LAYER_INFO: Record<LayerName, Shown> = {
  value: {
    name: 'land value',
    key: [
      ['#3ecf8e', 'Services near'],
      ['#ff5d5e', 'Smoke only'],
    ],
  },
  poll: { name: 'pollution', key: [['#965a28', 'Smoke of factories']] },
  safe: {
    name: 'safety',
    key: [
      ['#50a0ff', 'Police and fire station'],
      ['#a9d0ff', 'One of them'],
      ['#ff5d5e', 'Neither'],
    ],
  },
};

const ORDER = [null, ...(Object.keys(LAYERS) as LayerName[])];

export function install() {
  const map = document.querySelector('.cmapw');
  if (!map || document.getElementById('clayer')) return;
  const button = el('button', 'onmap');
  button.id = 'clayer';
  button.dataset.again = button.dataset.later = '';
  button.type = 'button';
  const name = el('span');
  button.append(el('i', null, '🗺'), name);
  const key = el('div', 'onmap ckey');
  const show = () => {
    const layer = ZEZO.layer && LAYER_INFO[ZEZO.layer];
    name.textContent = `Layers: ${layer ? layer.name : 'off'}`;
    button.classList.toggle('on', Boolean(layer));
    button.title = 'Colour the map by land value, pollution or safety';
    button.ariaLabel = name.textContent;
    key.replaceChildren(...(layer?.key ?? []).map(colourLine));
  };
  button.onclick = () => {
    ZEZO.layer = ORDER[(ORDER.indexOf(ZEZO.layer ?? null) + 1) % ORDER.length] ?? null;
    show();
  };
  show();
  map.append(button, key);
}

function colourLine([colour, meaning]: [string, string]) {
  const line = el('span', null, meaning);
  line.style.setProperty('--mark', colour);
  return line;
}
