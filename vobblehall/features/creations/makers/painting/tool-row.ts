import { el } from '../../../../shared/elements.ts';

export interface Tool {
  value: string;
  icon: string;
  name: string;
  /** Chooses it from anywhere in the window. */
  key: string;
}

/** The tools of which one is in the player's hand. */
export function toolRow(tools: readonly Tool[], choose: (value: string) => void) {
  const row = el('div', 'ctools');
  row.role = 'group';
  row.ariaLabel = 'Tools';
  const tiles = tools.map(({ value, icon, name, key }) => {
    const tile = toolTile(icon, name, () => choose(value));
    tile.setAttribute('aria-keyshortcuts', key);
    return tile;
  });
  row.append(...tiles);
  return {
    row,
    mark(chosen: string) {
      for (const [index, tile] of tiles.entries()) tile.ariaPressed = String(tools[index]?.value === chosen);
    },
  };
}

/** Something to press that stands among the tools; `meant` tells languages that have several words for it. */
export function toolTile(icon: string, name: string, press: () => void, meant = name) {
  const tile = el('button');
  tile.type = 'button';
  tile.title = meant;
  const caption = el('b', null, name);
  if (meant !== name) caption.dataset.meant = meant;
  tile.append(el('i', null, icon), caption);
  tile.onclick = press;
  return tile;
}

/** The same for what is on or off. */
export function toolSwitch(icon: string, name: string, press: (isOn: boolean) => void) {
  let isOn = false;
  const tile = toolTile(icon, name, () => {
    isOn = !isOn;
    show();
    press(isOn);
  });
  const caption = tile.querySelector('b');
  function show() {
    if (caption) caption.textContent = `${name} ${isOn ? 'on' : 'off'}`;
    tile.ariaPressed = String(isOn);
  }
  show();
  return tile;
}
