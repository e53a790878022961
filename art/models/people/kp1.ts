import { person } from './person.ts';

export default person({
  skin: '#f2bd94',
  hair: '#8e3f1e',
  hairStyle: 'ponytail',
  shoulders: 0.175,
  waist: 0.125,
  hips: 0.165,
  height: 0.97,
  top: '#fff3d6',
  sleeves: 'short',
  bottom: '#d8365f',
  bottomStyle: 'skirt',
  shoes: '#3a3f55',
  handbag: '#f2b63a',
});
