import { CARS } from '../../../../../records/houses/house-design.ts';
import { PIECES, pieceOf } from '../../../../../records/houses/pieces.ts';
import { toast } from '../../../../core/message.ts';
import { coins } from '../../../../panel/coins.ts';
import { el } from '../../../../shared/elements.ts';
import { whyNoPiece } from '../locks.ts';
import { type Choice, iconOf } from './icons.ts';

const DOORS = ['door', 'door2', 'garage', 'window', 'wtall', 'wround', 'glass'];
const MODELS = ['Sedan', 'SUV', 'Sports car', 'Supercar', 'Pickup', 'Hatchback'];

export const OPENINGS: Choice[] = DOORS.flatMap((code) => pieceOf(code) ?? []);
export const FLOORS: Choice[] = PIECES.filter(({ kind }) => kind === 'floor');
export const FURNITURE: Choice[] = PIECES.filter(({ kind }) => kind === 'furn');
/** Lists each model of parked cars separately. */
export const GARDEN: Choice[] = PIECES.filter(({ kind }) => kind === 'garden').flatMap((piece) =>
  piece.code === 'g_car'
    ? CARS.map((model, index) => ({
        ...{ ...piece, model, name: MODELS[index] ?? piece.name },
        ...(!index && { heading: '🚗 Car on your driveway' }),
      }))
    : [piece],
);

interface Wish {
  title: string;
  pieces: Choice[];
  isChosen(piece: Choice): boolean;
  choose(piece: Choice): void;
  /** The empire's level. Pieces above it are shown as locked. */
  level: number;
  per?: string;
}

export function pieceChoice({ title, pieces, isChosen, choose, level, per = '' }: Wish) {
  const row = el('div', 'hbpieces');
  row.role = 'group';
  row.ariaLabel = title;
  const buttons = pieces.map((piece) => {
    const refusal = whyNoPiece(piece, level);
    const button = el('button', refusal ? 'locked' : null);
    button.type = 'button';
    const price = refusal ? `🔒 Level ${piece.level}` : coins(piece.cost) + per;
    if (piece.heading) row.append(el('h4', null, piece.heading));
    row.append(button);
    button.append(iconOf(piece), el('b', null, piece.name), el('small', null, price));
    button.onclick = () => {
      if (refusal) return toast(refusal);
      choose(piece);
      mark();
    };
    return button;
  });
  const mark = () => {
    for (const [index, button] of buttons.entries())
      button.ariaPressed = String(isChosen(pieces[index] as Choice));
  };
  mark();
  return row;
}

/** Scrolls to the selected button. `scrollIntoView` would also scroll everything around the panel. */
export function showChosen(panel: HTMLElement, among = panel) {
  const chosen = among.querySelector<HTMLElement>('[aria-pressed=true]');
  const { offsetLeft = 0, offsetTop = 0 } = chosen ?? {};
  panel.scrollTo(offsetLeft - panel.clientWidth / 3, offsetTop - panel.clientHeight / 3);
}
