import { cap, hat } from './hats.ts';

export default hat(cap);
