import type { Entry } from './entry.ts';

/** Objects that are much larger than people and pets. Buildings always are. */
const LARGE_OBJECTS =
  'christmas tree, palm, tree, rocket, fountain, lantern, car, elephant, giraffe, boat, airplane, bus, truck, fire engine, ambulance, dragon, dinosaur, whale, train, helicopter, tractor, mountain, volcano, submarine, basketball hoop, tent, rainbow, ufo, swing, slide, carousel, ferris wheel, balloon, treehouse, swimming pool, crane, digger, tram, tank'.split(
    ', ',
  );

export function isLarge(entry: Entry | null | undefined) {
  return entry?.[0] === 'b' || LARGE_OBJECTS.includes(entry?.[1][0] ?? '');
}
