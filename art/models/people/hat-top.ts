import { hat, topHat } from './hats.ts';

export default hat(topHat);
