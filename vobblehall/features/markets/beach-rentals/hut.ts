import { rpc } from '../../../core/backend.ts';
import { cachedAnswer } from '../../../panel/answers.ts';

export const HUT = cachedAnswer('water', () => rpc('empire_water_info'), { fresh: 15_000, withCity: true });
