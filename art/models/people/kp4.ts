import { person } from './person.ts';

export default person({
  skin: '#c98a5c',
  hair: '#2a1c18',
  hairStyle: 'cropped',
  cap: '#2f6fd0',
  shoulders: 0.2,
  waist: 0.16,
  hips: 0.16,
  height: 0.9,
  top: '#e83f5a',
  sleeves: 'short',
  bottom: '#3f4a58',
  bottomStyle: 'trousers',
  shoes: '#7fe04a',
  backpack: '#ffb52e',
});
