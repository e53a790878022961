import { el } from '../../../../shared/elements.ts';

export function colourRow<Value>(
  colours: readonly (readonly [value: Value, name: string, look: string])[],
  choose: (value: Value) => void,
) {
  const row = el('div', 'ccolours');
  row.role = 'group';
  row.ariaLabel = 'Colours';
  const swatches = colours.map(([value, name, look]) => {
    const swatch = el('button');
    swatch.type = 'button';
    swatch.title = name;
    swatch.ariaLabel = name;
    swatch.style.background = look;
    swatch.onclick = () => choose(value);
    return swatch;
  });
  row.append(...swatches);
  return {
    row,
    mark(chosen: Value) {
      for (const [index, swatch] of swatches.entries())
        swatch.ariaPressed = String(colours[index]?.[0] === chosen);
    },
  };
}
