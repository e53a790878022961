import { el } from '../../../../shared/elements.ts';

export interface Tool {
  value: string;
  icon: string;
  name: string;
  /** The keyboard shortcut. */
  key: string;
}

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

/** A button among the tools. `meant` is the context for translators, if the name has several meanings. */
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
