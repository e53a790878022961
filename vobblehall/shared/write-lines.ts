type Field = HTMLInputElement | HTMLTextAreaElement;

/**
 * Sends what the player writes, line after line. The field is free for the next one at once, so that nothing written
 * meanwhile gets lost. What was refused can be mended there, as soon as the field is free: whoever has begun anew gets it
 * back once that is sent.
 */
export function writeLines(
  form: HTMLFormElement,
  field: Field,
  send: (text: string) => Promise<unknown>,
  refused: (error: unknown) => void,
) {
  let sending: Promise<unknown> = Promise.resolve();
  /** What was refused, and isn't in the field again yet. */
  const back: string[] = [];
  const fill = (text: string) => {
    field.value = text;
    field.dispatchEvent(new Event('input'));
  };
  form.onsubmit = (event) => {
    event.preventDefault();
    const text = field.value.trim();
    if (!text) return;
    fill('');
    const giveBack = () => {
      // A tunnel swallows several lines, which come back together.
      if (sent === sending && back.length && !field.value) fill(back.splice(0).join(' '));
    };
    const sent = sending
      .then(() => send(text))
      .then(giveBack, (error) => {
        back.push(text);
        giveBack();
        refused(error);
      });
    sending = sent;
  };
}
