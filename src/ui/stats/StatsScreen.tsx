import { observer } from 'mobx-react-lite';
import { type ComponentRef, type ReactNode, useRef } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { PressTarget } from '../components/PressTarget';
import { DisplayModel } from '../display/DisplayModel';
import { Colors } from '../theme/Colors';
import { Styles } from '../theme/Styles';
import type { Section, SectionInfo, SectionsModel } from './chart/SectionsModel';
import { type SectionPlaces, StatsDataView } from './StatsDataView';

interface StatsScreenProps {
  readonly header: ReactNode;
  readonly model: SectionsModel;
  readonly showInfo: (info: SectionInfo) => void;
}

const INSET = 22;

/** The screen with the statistics. If there is room, a list of the sections is beside them. */
export const StatsScreen = observer(function StatsScreen({ header, model, showInfo }: StatsScreenProps) {
  const scroll = useRef<ComponentRef<typeof ScrollView>>(null);
  const column = useRef<ComponentRef<typeof View>>(null);
  const places = useRef<SectionPlaces>(new Map());
  const { safeAreaLeft, safeAreaRight, safeAreaBottom } = DisplayModel;
  const { sections, isSectionedView } = model;

  const onSection = (id: Section) => {
    if (!column.current) return;
    places.current
      .get(id)
      ?.measureLayout(column.current, (_, y) => scroll.current?.scrollTo({ y: y - INSET, animated: true }));
  };

  return (
    <View style={styles.container}>
      {header}
      <View style={styles.body}>
        {isSectionedView && (
          <ScrollView style={styles.side} contentContainerStyle={{ paddingLeft: safeAreaLeft }}>
            {sections.map(
              ({ id, info }) =>
                info && (
                  <PressTarget key={id} style={styles.section} onPress={() => onSection(id)}>
                    <Text style={[styles.sectionLabel, Styles.fonts.font_18]}>{info.label}</Text>
                  </PressTarget>
                ),
            )}
          </ScrollView>
        )}
        <ScrollView ref={scroll} style={styles.data}>
          <View
            ref={column}
            style={{
              padding: INSET,
              paddingLeft: INSET + (isSectionedView ? 0 : safeAreaLeft),
              paddingRight: INSET + safeAreaRight,
              paddingBottom: INSET + safeAreaBottom,
            }}
          >
            <StatsDataView sections={sections} showInfo={showInfo} places={places.current} />
          </View>
        </ScrollView>
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  container: { flex: 1, backgroundColor: 'white' },
  body: { flex: 1, flexDirection: 'row' },
  side: {
    flexGrow: 0,
    flexShrink: 0,
    width: '30%',
    borderRightWidth: StyleSheet.hairlineWidth,
    borderRightColor: Colors.hairline,
  },
  section: { minHeight: 48, justifyContent: 'center', paddingHorizontal: INSET },
  sectionLabel: { color: Colors.secondary, fontWeight: '300' },
  data: { flex: 1 },
});
