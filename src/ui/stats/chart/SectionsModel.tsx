import { computed } from 'mobx';
import type { ReactNode } from 'react';
import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import { settingsLayout } from '../../settings/settingsLayout';
import type { DataProvider } from './DataProvider';
import type { RatingProvider } from './RatingProvider';
import {
  type ContractChoice,
  DealsView,
  GamesView,
  RatingView,
  StatsFailedView,
  StatsLoadingView,
  SuccessView,
  WhistsView,
} from './views/sections';

export type Section = 'LOADING' | 'FAILED' | 'GAMES' | 'WHISTS' | 'SUCCESS' | 'DEALS' | 'RATING';

/** The name of a section of the statistics, and an explanation of its numbers. */
export interface SectionInfo {
  readonly label: string;
  readonly text: string;
}

export interface SectionData {
  readonly id: Section;
  readonly view: ReactNode;
  readonly info?: SectionInfo;
}

interface SectionsInput extends ContractChoice {
  readonly dataProvider: DataProvider;
  readonly ratingProvider: RatingProvider;
  /** The games were played online. */
  readonly isClientMode: boolean;
}

const LOADING: readonly SectionData[] = [{ id: 'LOADING', view: <StatsLoadingView /> }];
const FAILED: readonly SectionData[] = [{ id: 'FAILED', view: <StatsFailedView /> }];

/** The sections of the statistics, from top to bottom. */
export class SectionsModel {
  constructor(private readonly input: SectionsInput) {}

  @computed get sections(): readonly SectionData[] {
    const { input } = this;
    const { dataProvider: data, ratingProvider: rating, isClientMode } = input;
    if (data.isLoading) return LOADING;
    if (data.isFailed) return FAILED;
    const sections: SectionData[] = [
      { id: 'GAMES', view: <GamesView data={data} />, info: infoOf('GAMES') },
      { id: 'WHISTS', view: <WhistsView data={data} />, info: infoOf('WHISTS') },
      {
        id: 'SUCCESS',
        view: <SuccessView data={data} isClientMode={isClientMode} />,
        info: infoOf('SUCCESS'),
      },
      { id: 'DEALS', view: <DealsView data={data} choice={input} />, info: infoOf('DEALS') },
    ];
    if (!rating.isShowRating) return sections;
    return [...sections, { id: 'RATING', view: <RatingView rating={rating} />, info: infoOf('RATING') }];
  }

  /** Whether a list of the sections fits beside their content. */
  get isSectionedView(): boolean {
    return settingsLayout() === 'SPLIT_SCREEN';
  }
}

const infoOf = (id: Exclude<Section, 'LOADING' | 'FAILED'>): SectionInfo => ({
  label: LanguageTranslations[`STATS_SECTION_${id}_LABEL`],
  text: LanguageTranslations[`STATS_SECTION_${id}_INFOTEXT`],
});
