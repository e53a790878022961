/*
 * Draws three rows of buttons for the shape, frame and emblem of a logo. A click writes the chosen
 * code straight into the caller's logo object, rebuilds the rows from it and then calls onChange.
 * The logo is thus the single record of what is selected, and callers must pass the object that
 * they later save or preview.
 */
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

/** Lets the player design an emblem. Shows frames of higher levels as locked. Founders get an explanation. */
export function clPickers(
  host: HTMLElement,
  logo: ClanLogo,
  level: number,
  onChange: () => void,
  isNew = false,
) {
  const draw = () => rows.replaceChildren(...rowsFor());
  const pick = (part: 's' | 't' | 'g', value: string) => {
    logo[part] = value;
    draw();
    // Rebuilding the rows removes the focused button, so focus moves to its replacement. Without
    // this, keyboard users would lose their place after each choice.
    rows.querySelector<HTMLElement>(`[data-part="${part}"] .on`)?.focus();
    onChange();
  };
  const rows = el('div', 'clpickers');
  host.append(rows);
  draw();

  function rowsFor() {
    const { s, t, g } = logo;
    const shapes = row(isNew ? 'Logo shape' : 'Shape', 's', CLSHAPES, (shape) => ({
      shape,
      tier: t,
      glyph: g,
    }));
    // Founders see each option combined with their current choices. Others see the frames on a
    // plain round sample.
    const frames = row('Frame', 't', [...CLTIERS.keys()], (tier) => ({
      shape: isNew ? s : 'round',
      tier,
      glyph: 'star',
    }));
    const emblems = row('Emblem', 'g', CLGLYPHS, (glyph) =>
      isNew ? { shape: s, tier: t, glyph } : { shape: 'round', tier: 'obsidian', glyph },
    );
    if (isNew) {
      explain(shapes, '· for the emblem logo');
      explain(frames, '· more colours unlock as your clan levels up');
    }
    return [shapes, frames, emblems];
  }

  // Builds one labelled group. The data-part attribute is what pick uses to find the group again
  // after a redraw.
  function row(title: string, part: 's' | 't' | 'g', values: string[], draw: (value: string) => Picture) {
    const group = el('div');
    group.role = 'group';
    group.ariaLabel = title;
    group.dataset.part = part;
    group.append(el('h4', null, title));
    for (const value of values) {
      const button = el('button', value === logo[part] ? 'on' : null);
      button.type = 'button';
      button.title = NAMES.get(value) ?? value.charAt(0).toUpperCase() + value.slice(1);
      button.ariaPressed = String(value === logo[part]);
      button.innerHTML = KORLB.svg(draw(value), SIZE);
      // Shapes and emblems need level 1. A frame that needs level 3 is disabled for a level 1 clan
      // and reads "Lv 3".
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

/**
 * Puts the note inside the heading, so the row must already have its h4.
 */
function explain(row: HTMLElement, note: string) {
  row.querySelector('h4')?.append(' ', el('small', null, note));
}
