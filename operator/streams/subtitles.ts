const lines: Record<string, string[]> = {
  en: ['Did you hear that?', 'The tide is turning.', 'We should have left an hour ago.', 'Nobody has lived here for years.'],
  de: ['Hast du das gehört?', 'Das Wasser steigt wieder.', 'Wir hätten längst gehen sollen.', 'Hier wohnt seit Jahren niemand.'],
};

export const subtitleLanguages = Object.keys(lines);

const clock = (seconds: number) => new Date(seconds * 1000).toISOString().slice(11, 23);

/** Each speaker has a colour of his own. */
export const captions = (duration: number) =>
  subtitles('en', duration).replace(/^\d\d:\d\d:\d\d [A-Z].*$/gm, '<c.yellow>$&</c>');

/** A line every ten seconds that also tells where in the film it stands. */
export const subtitles = (language: string, duration: number) => {
  const texts = lines[language] ?? [];
  const cues = Array.from({length: Math.floor(duration / 10)}, (_, index) => {
    const start = index * 10 + 1;
    return `${clock(start)} --> ${clock(start + 6)}\n${clock(start).slice(0, 8)} ${texts[index % texts.length]}`;
  });
  return `WEBVTT\n\n${cues.join('\n\n')}\n`;
};
