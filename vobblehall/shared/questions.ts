/**
 * For whoever asks again and again: answers come late, and overtake each other. Begins a question, and tells of it whether it
 * is still the latest, or at least whether no later one has been answered yet.
 */
export function questions() {
  let asked = 0;
  let taken = 0;
  return () => {
    const question = ++asked;
    return {
      isLatest: () => question === asked,
      isNews() {
        const isNews = question > taken;
        if (isNews) taken = question;
        return isNews;
      },
    };
  };
}
