import { observer } from 'mobx-react-lite';
import { type ComponentRef, type ReactNode, useMemo, useRef } from 'react';
import { ActivityIndicator, Image, ScrollView, StyleSheet, Text, View } from 'react-native';
import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import { UIButton } from '../../components/UIButton';
import { DeviceType } from '../../display/DeviceType';
import { DisplayModel } from '../../display/DisplayModel';
import { URI } from '../../display/URI';
import { type SheetInput, SheetModel } from '../SheetModel';
import { FourPlayersView } from './FourPlayersView';
import { OVERHANG } from './groupStyles';
import { ThreePlayersView } from './ThreePlayersView';
import { TwoPlayersView } from './TwoPlayersView';

/** What the view shows besides the sheet itself. The values may change while it is open. */
interface PoolInput extends SheetInput {
  readonly header: ReactNode;
  /** The players' scores, shown above the sheet. */
  readonly poolScores: ReactNode;
  readonly showScores: boolean;
  /** Deals are still being scored. */
  readonly isLoading?: boolean;
  readonly isGameComplete: boolean | undefined;
  /** Leaves the table. */
  readonly quitGame: () => void;
}

/** The sheet is scaled by this factor, which leaves a margin around it. */
const DRAWN_SHARE = 0.9;

const SHEETS = { 2: TwoPlayersView, 3: ThreePlayersView, 4: FourPlayersView } as const;

/** The score sheet, as a screen of its own or in the drawer at the right edge of the table. */
export const PoolView = observer(function PoolView({ pool }: { pool: PoolInput }) {
  const { numPlayers } = pool;
  const sheet = useMemo(() => new SheetModel(pool), [pool]);
  const Sheet = SHEETS[numPlayers as keyof typeof SHEETS];
  return (
    <View style={styles.container}>
      <Image style={styles.fill} source={URI.get('pool_back')} resizeMode="cover" />
      {pool.header}
      {pool.showScores && pool.poolScores}
      <SheetArea sheet={sheet}>
        {Sheet ? <Sheet sheet={sheet} /> : <Text>{`Num players is out of range: ${numPlayers}`}</Text>}
      </SheetArea>
      {pool.isGameComplete && <LeaveButton onPress={pool.quitGame} />}
      {pool.isLoading && (
        <View style={[styles.fill, styles.loading]} role="status" aria-busy>
          <ActivityIndicator size="large" color="#CECECE" />
        </View>
      )}
    </View>
  );
});

interface SheetAreaProps {
  readonly sheet: SheetModel;
  readonly children: ReactNode;
}

/** The area in which the sheet can be scrolled if it is too high. At first, its middle is visible. */
const SheetArea = observer(function SheetArea({ sheet, children }: SheetAreaProps) {
  const scroll = useRef<ComponentRef<typeof ScrollView>>(null);
  const heights = useRef({ area: 0, content: 0 });
  const center = (changed: Partial<typeof heights.current>) => {
    Object.assign(heights.current, changed);
    const { area, content } = heights.current;
    scroll.current?.scrollTo({ y: (content - area) / 2, animated: false });
  };

  const { height } = sheet.poolContainer;
  const free = ((1 - DRAWN_SHARE) / 2) * height;
  const margin = DRAWN_SHARE * OVERHANG * sheet.scaleFactor - free;
  return (
    <ScrollView
      ref={scroll}
      style={styles.area}
      contentContainerStyle={[styles.areaContent, { paddingVertical: margin }]}
      showsVerticalScrollIndicator={false}
      onLayout={({ nativeEvent }) => center({ area: nativeEvent.layout.height })}
      onContentSizeChange={(_, content) => center({ content })}
    >
      <View style={styles.sheet}>{children}</View>
    </ScrollView>
  );
});

const LeaveButton = observer(function LeaveButton({ onPress }: { onPress: () => void }) {
  const { isLandscape, deviceType, safeAreaBottom } = DisplayModel;
  const [landscape, portrait] = deviceType === DeviceType.PHONE ? ['60%', '90%'] : ['40%', '80%'];
  return (
    <View
      style={[
        styles.leave,
        {
          width: isLandscape ? landscape : portrait,
          flexBasis: 70 + safeAreaBottom,
          paddingBottom: 12 + safeAreaBottom,
        },
      ]}
    >
      <UIButton title={LanguageTranslations.BUTTON_LEAVE_GAME} style="LIGHT" isSingleUse onPress={onPress} />
    </View>
  );
});

const styles = StyleSheet.create({
  container: { flex: 1, overflow: 'clip' as 'hidden' },
  fill: { position: 'absolute', top: 0, left: 0, width: '100%', height: '100%' },
  area: { flex: 1 },
  areaContent: { flexGrow: 1, alignItems: 'center', justifyContent: 'center' },
  sheet: { transform: `scale(${DRAWN_SHARE})` },
  // Keeps the button wide enough for its text, even in a narrow drawer.
  leave: { alignSelf: 'center', minWidth: 'max-content' as '100%', padding: 12 },
  loading: { alignItems: 'center', justifyContent: 'center', backgroundColor: 'rgba(255,255,255,0.4)' },
});
