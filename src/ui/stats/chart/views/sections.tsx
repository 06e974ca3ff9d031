import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { LanguageTranslations } from '../../../../modules/locale/LanguageTranslations';
import { pluralText } from '../../../../modules/locale/pluralText';
import * as TextUtils from '../../../../modules/locale/TextUtils';
import { InlinePicker } from '../../../components/InlinePicker';
import type { OverlayConfig } from '../../../overlay/OverlayConfig';
import { Colors } from '../../../theme/Colors';
import { Styles } from '../../../theme/Styles';
import type { ContractDisplayMode, DataProvider } from '../DataProvider';
import type { RatingProvider } from '../RatingProvider';
import { BarChartView } from './components/BarChartView';
import { BarHorizontalChartView } from './components/BarHorizontalChartView';
import { CircleLabel } from './components/CircleLabel';
import { LineChartView } from './components/LineChartView';
import { PieChartView } from './components/PieChartView';

interface DataProps {
  readonly data: DataProvider;
}

const texts = LanguageTranslations;

export const GamesView = observer(function GamesView({ data }: DataProps) {
  const { numGames: num, numRounds } = data;
  return (
    <Column>
      {num > 0 && (
        <Text style={[styles.games, Styles.fonts.font_18]}>
          {TextUtils.interpolate(pluralText('STATS_LABEL_GAMES', num), { num })}
        </Text>
      )}
      <CircleLabel labelMain={String(numRounds)} labelInfo={pluralText('STATS_LABEL_DEALS', numRounds)} />
      <BarChartView data={data.roundsData} />
    </Column>
  );
});

export const WhistsView = observer(function WhistsView({ data }: DataProps) {
  const { numWhists } = data;
  return (
    <Column>
      <CircleLabel labelMain={String(numWhists)} labelInfo={pluralText('STATS_LABEL_WHISTS', numWhists)} />
      <BarChartView data={data.whistsData} />
    </Column>
  );
});

/**
 * How successful the user was. The last chart needs to know what the user could have bid, so it is only shown
 * for offline games.
 */
export const SuccessView = observer(function SuccessView({
  data,
  isClientMode,
}: DataProps & { readonly isClientMode: boolean }) {
  return (
    <Column>
      <PieChartView title={texts.STATS_LABEL_PLAYED_LABEL} data={data.fullfillData} />
      <PieChartView title={texts.STATS_LABEL_WHISTED_LABEL} data={data.whistedData} />
      {!isClientMode && <BarChartView data={data.effTradeData} />}
    </Column>
  );
});

export interface ContractChoice {
  readonly contractDisplayMode: ContractDisplayMode;
  readonly setContractDisplayMode: (mode: ContractDisplayMode) => void;
  readonly showOverlay: (config: OverlayConfig) => void;
  readonly dismissOverlay: () => void;
}

export const DealsView = observer(function DealsView({
  data,
  choice,
}: DataProps & { readonly choice: ContractChoice }) {
  const title = texts.STATS_LABEL_DEALS_RESULTS_HEADER;
  return (
    <Column>
      <View style={styles.choice}>
        <Text style={[styles.choiceTitle, Styles.fonts.font_18]}>{title}</Text>
        <View style={styles.picker}>
          <InlinePicker
            title={title}
            options={data.dealsOptions}
            selectedItem={choice.contractDisplayMode}
            selectItem={choice.setContractDisplayMode}
            showOverlay={choice.showOverlay}
            dismissOverlay={choice.dismissOverlay}
          />
        </View>
      </View>
      <BarHorizontalChartView data={data.dealsData} />
    </Column>
  );
});

export const RatingView = observer(function RatingView({ rating }: { rating: RatingProvider }) {
  const { ratingAccumulatedList, ratingLabels, ratingSum, numGames } = rating;
  return (
    <Column>
      <LineChartView values={ratingAccumulatedList} labels={ratingLabels} />
      <Text style={[styles.caption, Styles.fonts.font_14]}>
        {TextUtils.interpolate(texts.STATS_RATING_CAPTION, { numGames, ratingSum })}
      </Text>
    </Column>
  );
});

export const StatsLoadingView = () => (
  <View style={styles.loading} role="status" aria-busy>
    <ActivityIndicator color={Colors.secondary} aria-label={texts.LOADING_LABEL} />
  </View>
);

export const StatsFailedView = observer(() => (
  <View style={styles.loading} role="status">
    <Text style={[styles.caption, Styles.fonts.font_16]}>{texts.LOADING_LABEL_ERROR}</Text>
  </View>
));

const Column = ({ children }: { children: ReactNode }) => <View style={styles.column}>{children}</View>;

const styles = StyleSheet.create({
  column: { width: '100%', maxWidth: 450, alignSelf: 'center', alignItems: 'center', gap: 24 },
  games: {
    paddingVertical: 6,
    paddingHorizontal: 18,
    borderRadius: 18,
    overflow: 'hidden',
    color: Colors.text,
    backgroundColor: Styles.withOpacity(Colors.secondary, 0.12),
  },
  choice: { width: '100%', flexDirection: 'row', alignItems: 'center', gap: 10 },
  choiceTitle: { color: Colors.text, fontWeight: '300' },
  picker: { flex: 1 },
  caption: { color: Colors.secondary, textAlign: 'center' },
  loading: { padding: 48, alignItems: 'center' },
});
