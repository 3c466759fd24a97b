/*
 * Shows a country's podcast chart or the results of a search, with the chosen show in a panel
 * beside them. The language decides the country, and country, words and genre together decide what
 * useDirectory loads. Typed words take the place of the chart and hide the genres, but the chosen
 * genre is kept and applies again once the field is cleared. The list is null while loading and
 * empty when there is nothing to show, and the two are drawn differently.
 */
import { useState } from 'react';
import { storefrontOf } from '../../../../src/reader/podcastCountries';
import type { ListedShow } from '../../../../src/reader/records';
import { isStudyLang } from '../../../../src/settings/languagesToStudy';
import {
  langTabLabel,
  PageHead,
  PillTabs,
  pickStudyLang,
  Select,
  SplitPage,
  StudyText,
  TextField,
} from '../../kit';
import { ShowSheet } from '../../shows';
import { DIRECTORY_UNREACHABLE } from '../../subscriptions';
import { CHART_LANGS } from './chartLangs';
import styles from './PodcastCharts.module.css';
import { ShowGrid } from './ShowGrid';
import { useDirectory, useGenres } from './useCharts';

/**
 * The tabs need a string as id, so this one stands for the null genre and is turned back into null
 * on selection.
 */
const ALL = 'all';

/** What people listen to in the country of a language, by genre, and a search in its directory. */
export function PodcastCharts() {
  const [lang, setLang] = useState(() => pickStudyLang(CHART_LANGS));
  const [typed, setTyped] = useState('');
  const [genre, setGenre] = useState<string | null>(null);
  // Kept as a whole show rather than a place in the list, so the panel stays open while typing or
  // a change of genre replaces the list.
  const [open, setOpen] = useState<ListedShow | null>(null);
  const country = storefrontOf(lang) ?? '';
  // Spaces alone count as no search, so the chart stays.
  const words = typed.trim();
  const genres = useGenres(country);
  const found = useDirectory({ country, words, genre });
  const shows = found?.shows ?? null;

  // Genres are loaded per country and the open show came from the old list, so both are reset with
  // the language. The typed words stay and are searched in the new country.
  function choose(id: string) {
    // Narrows the plain string from the select to a study language.
    if (!isStudyLang(id)) return;
    setLang(id);
    setGenre(null);
    setOpen(null);
  }
  const notFound = found?.hasFailed ? DIRECTORY_UNREACHABLE : '没搜到，换个说法试试';
  const noChart =
    genre && !found?.hasFailed ? '这一类暂时没有榜单' : '榜单暂时取不到，过一会儿再试';
  // Used only for an empty list. With words, a failure says that the directory can't be reached,
  // otherwise that nothing was found. Without words, a chosen genre that loaded but is empty gets
  // its own message; the rest says that the chart is unavailable.
  const nothing = words ? notFound : noChart;
  return (
    <SplitPage
      label="播客"
      panelKey={open?.feedUrl}
      panel={
        open && (
          <ShowSheet key={open.feedUrl} show={open} lang={lang} onClose={() => setOpen(null)} />
        )
      }
    >
      <PageHead title="播客">
        <Select
          label="语言"
          options={CHART_LANGS.map((id) => ({ value: id, label: langTabLabel(id) }))}
          value={lang}
          onChoose={choose}
        />
        <TextField
          label="搜播客"
          type="search"
          icon="search"
          placeholder={`搜${langTabLabel(lang)}播客`}
          canClear
          value={typed}
          onChange={setTyped}
          className={styles.search}
        />
      </PageHead>
      {!words && genres.length > 0 && (
        <PillTabs
          role="group"
          label="按类别"
          items={[
            { id: ALL, label: '全部' },
            ...genres.map(({ id, name }) => ({
              id,
              label: <StudyText lang={lang}>{name}</StudyText>,
            })),
          ]}
          value={genre ?? ALL}
          onSelect={(id) => setGenre(id === ALL ? null : id)}
          className={styles.genres}
        />
      )}
      {shows === null && (
        <p role="status" className={styles.status}>
          正在取榜单…
        </p>
      )}
      {shows?.length === 0 && <p className={styles.status}>{nothing}</p>}
      {shows && shows.length > 0 && (
        <ShowGrid
          shows={shows}
          lang={lang}
          open={open}
          onOpen={(show) => setOpen(show.feedUrl === open?.feedUrl ? null : show)}
        />
      )}
    </SplitPage>
  );
}
