import type { CreationRecord } from '../../../../../records/creations/creation.ts';
import { MAX_LENGTHS, SIGN_ICONS, type Sign, signFrom } from '../../../../../records/creations/signs.ts';
import { zezoT } from '../../../../core/language/language.ts';
import { choiceOf } from '../../../../panel/kit.ts';
import { el } from '../../../../shared/elements.ts';
import { crField } from '../../kit/controls.ts';
import { colours, type OptionsPanel, pictured } from '../showroom/desk.ts';
import { openShowpiece } from '../showroom/window.ts';
import { drawSign } from './drawing.ts';

const SHAPES = [
  ['board', 'Board'],
  ['round', 'Round'],
  ['neon', 'Neon'],
  ['banner', 'Banner'],
] as const;

export function open(draft: CreationRecord | null) {
  openShowpiece<Sign>({
    maker: 'sign',
    cat: 'sign',
    title: '🪧 Sign & logo maker',
    draft,
    read: signFrom,
    begun: signFrom(draft?.data.sign),
    draw: drawSign,
    choices,
    data: (sign) => ({ sign }),
    unnamed: nameOf,
  });
}

/** Converts "BULL BURGERS" to "Bull burgers". */
function nameOf({ t1 }: Sign) {
  const text = t1.trim().toLowerCase();
  return text ? text.charAt(0).toUpperCase() + text.slice(1) : zezoT('My sign');
}

function choices(desk: OptionsPanel<Sign>) {
  const { side, work, set } = desk;
  side.append(
    el('p', 'crsaid', 'Make a sign or logo for your business. Hang it on your house walls or sell it.'),
  );
  pictured(desk, 'Shape', 'sh', SHAPES, paintTile);
  const write = (t1: string) => set({ t1: t1.toUpperCase() });
  crField(side, 'Big text', work.t1, 'BULL BURGERS', write, MAX_LENGTHS.t1).classList.add('crcapitals');
  crField(side, 'Small text', work.t2, 'Best in Korl Zezo', (t2) => set({ t2 }), MAX_LENGTHS.t2);
  side.append(el('small', null, 'Icon'));
  const icons = SIGN_ICONS.map((icon) => [icon, icon] as const);
  const row = choiceOf('Icon', icons, work.ic, (ic) => set({ ic }));
  row.className = 'cricons';
  row.dataset.noicon = '';
  side.append(row);
  colours(desk, 'Sign colour', 'bg');
  colours(desk, 'Text colour', 'fg');
}

function paintTile(canvas: HTMLCanvasElement, sign: Sign) {
  const surface = canvas.getContext('2d');
  if (surface) drawSign(surface, sign);
}
