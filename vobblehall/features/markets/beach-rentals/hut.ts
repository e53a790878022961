import { rpc } from '../../../core/backend.ts';
import { answerFor } from '../../../panel/answers.ts';

export const HUT = answerFor('water', () => rpc('empire_water_info'), { fresh: 15_000, withCity: true });
