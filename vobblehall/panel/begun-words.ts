type Field = HTMLInputElement | HTMLTextAreaElement;

interface Begun {
  words: string;
  /** Where it was seen last. */
  field: Field;
  /** What was refused, while the player had begun anew. */
  refused: string[];
}

/** What the player has begun to write, by whom it is for. */
const begun = new Map<string, Begun>();

/** Keeps what is written in a field for this reader alone, while the panel shows others or is built anew. */
export function keepWords(field: Field, reader: string) {
  field.dataset.kept = '';
  const latest: Begun = { words: '', refused: [], ...begun.get(reader), field };
  field.value = latest.words;
  begun.set(reader, latest);
  field.addEventListener('input', () => {
    const now = begun.get(reader) ?? latest;
    // What was refused comes back into the field that it was sent from, which may be gone.
    if (now.field !== field && field.value) now.refused.push(field.value);
    // Whoever has begun anew gets it back as soon as the field is free.
    now.field.value ||= now.refused.splice(0).join(' ');
    now.words = now.field.value;
  });
}
