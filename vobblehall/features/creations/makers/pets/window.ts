import type { CreationRecord } from '../../../../../records/creations/creation.ts';
import { type Pet, petFrom } from '../../../../../records/creations/pets.ts';
import { zezoT } from '../../../../core/language/language.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { colours, type OptionsPanel, pictured, stages } from '../showroom/desk.ts';
import { onStage } from '../showroom/picture.ts';
import { openShowpiece } from '../showroom/window.ts';
import { crDrawPet } from './drawing.ts';

const ANIMALS = [
  ['cat', 'Cat'],
  ['dog', 'Dog'],
  ['bunny', 'Bunny'],
  ['fox', 'Fox'],
  ['bear', 'Bear'],
  ['bird', 'Bird'],
] as const;
const EXTRAS = [
  ['none', 'None'],
  ['collar', 'Collar'],
  ['bow', 'Bow'],
  ['crown', 'Crown'],
  ['shades', 'Shades'],
] as const;

export function open(draft: CreationRecord | null) {
  openShowpiece<Pet>({
    maker: 'pet',
    cat: 'pet',
    title: '🐾 Pet maker',
    draft,
    read: petFrom,
    begun: petFrom(draft?.data.pet),
    draw: drawPet,
    choices,
    data: (pet) => ({ pet }),
    unnamed: () => zezoT('My pet'),
    example: 'Mr. Whiskers',
    isNamed: true,
  });
}

export function drawPet(surface: Surface, pet: Pet) {
  onStage(surface, pet.bg, (side) => crDrawPet(surface, side, side, pet));
}

function choices(desk: OptionsPanel<Pet>) {
  pictured(desk, 'Animal', 't', ANIMALS, (canvas, pet) => paintTile(canvas, { ...pet, a: 'none' }));
  colours(desk, 'Fur colour', 'c1');
  colours(desk, 'Belly colour', 'c2');
  pictured(desk, 'Extra', 'a', EXTRAS, paintTile);
  stages(desk);
}

function paintTile(canvas: HTMLCanvasElement, pet: Pet) {
  const surface = canvas.getContext('2d');
  surface?.clearRect(0, 0, canvas.width, canvas.height);
  if (surface) crDrawPet(surface, canvas.width, canvas.height, pet);
}
