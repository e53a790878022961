import { rpc } from '../../../core/backend.ts';
import { answerFor } from '../../../panel/answers.ts';

/** What can be rented, and what the player has out on the water. */
export const HUT = answerFor('water', () => rpc('empire_water_info'), { fresh: 15_000, withCity: true });
