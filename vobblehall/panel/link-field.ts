import { toast } from '../core/message.ts';
import { el } from '../shared/elements.ts';
import { v3Btn } from './kit.ts';

export function linkField(box: HTMLElement, link: string, label: string, copying = '📋 Copy link') {
  const field = el('label', 'cfield');
  const input = el('input');
  input.readOnly = true;
  input.value = link;
  input.ariaLabel = label;
  input.onfocus = () => input.select();
  field.append(input);
  const row = el('div', 'crow clink');
  row.append(field);
  v3Btn(row, copying, () => copy(input));
  box.append(row);
}

async function copy(input: HTMLInputElement) {
  try {
    await navigator.clipboard.writeText(input.value);
    toast('Link copied!');
  } catch {
    input.select();
  }
}
