import { CLGLYPHS, CLSHAPES, CLTIERS, type ClanLogo } from '../../../../records/clans/logo.ts';
import { KORLB } from '../../../core/badges/badges.ts';
import type { Picture } from '../../../core/badges/picture.ts';
import { el } from '../../../shared/elements.ts';

const SIZE = 44;
/** Names of parts whose codes are unclear. */
const NAMES = new Map([
  ['hex', 'Hexagon'],
  ['round', 'Circle'],
  ['octa', 'Octagon'],
  ['candles', 'Chart candles'],
  ['up', 'Rising line'],
  ['facade', 'Bank'],
  ['peaks', 'Mountains'],
  ['ticker', 'Chart line'],
]);
const NOTES = { s: '· for the emblem logo', t: '· more colours unlock as your clan levels up', g: '' };

/** Lets the player design an emblem. Shows frames of higher levels as locked. */
export function clPickers(host: HTMLElement, logo: ClanLogo, level: number, onChange: () => void) {
  const draw = () => rows.replaceChildren(...rowsFor());
  const pick = (part: 's' | 't' | 'g', value: string) => {
    logo[part] = value;
    draw();
    rows.querySelector<HTMLElement>(`[data-part="${part}"] .on`)?.focus();
    onChange();
  };
  const rows = el('div', 'clpickers');
  host.append(rows);
  draw();

  function rowsFor() {
    const { s, t, g } = logo;
    return [
      row('Logo shape', 's', CLSHAPES, (shape) => ({ shape, tier: t, glyph: g })),
      row('Frame', 't', [...CLTIERS.keys()], (tier) => ({ shape: s, tier, glyph: 'star' })),
      row('Emblem', 'g', CLGLYPHS, (glyph) => ({ shape: s, tier: t, glyph })),
    ];
  }

  function row(title: string, part: 's' | 't' | 'g', values: string[], draw: (value: string) => Picture) {
    const group = el('div');
    group.role = 'group';
    group.ariaLabel = title;
    group.dataset.part = part;
    const heading = el('h4', null, title);
    if (NOTES[part]) heading.append(' ', el('small', null, NOTES[part]));
    group.append(heading);
    for (const value of values) {
      const button = el('button', value === logo[part] ? 'on' : null);
      button.type = 'button';
      button.title = NAMES.get(value) ?? value.charAt(0).toUpperCase() + value.slice(1);
      button.ariaPressed = String(value === logo[part]);
      button.innerHTML = KORLB.svg(draw(value), SIZE);
      const needed = part === 't' ? (CLTIERS.get(value) ?? 1) : 1;
      if (needed > level) {
        button.disabled = true;
        button.append(el('small', null, `Lv ${needed}`));
      }
      button.onclick = () => pick(part, value);
      group.append(button);
    }
    return group;
  }
}
