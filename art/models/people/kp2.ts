import { person } from './person.ts';

export default person({
  skin: '#6b4128',
  hair: '#1d1613',
  hairStyle: 'curly',
  shoulders: 0.19,
  waist: 0.14,
  hips: 0.18,
  height: 1,
  top: '#ffc42e',
  sleeves: 'short',
  bottom: '#2f8f86',
  bottomStyle: 'skirt',
  shoes: '#f4f1ea',
  handbag: '#e2503f',
});
