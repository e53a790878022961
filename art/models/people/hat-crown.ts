import { crown, hat } from './hats.ts';

export default hat(crown);
