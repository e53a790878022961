import { cowboyHat, hat } from './hats.ts';

export default hat(cowboyHat);
